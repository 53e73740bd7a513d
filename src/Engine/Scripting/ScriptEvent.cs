using System.Reflection;

namespace Engine;

/// <summary>
/// An event as scripts read it. <c>button.Clicked = button.Clicked + f</c> works as it does for a delegate field: + records a
/// subscription, and the assignment applies it.
/// </summary>
internal sealed record ScriptEvent(object? Owner, EventInfo Event)
{
    public sealed record Change(ScriptEvent Of, Delegate Callback, bool IsAdded)
    {
        public void CarryOut()
        {
            if (IsAdded)
                Of.Event.AddEventHandler(Of.Owner, Callback);
            else
                Of.Event.RemoveEventHandler(Of.Owner, Callback);
        }
    }
}
