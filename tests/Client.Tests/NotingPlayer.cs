/*
 * Implements the lock screen and the message box without drawing: the lock is a flag, and each box
 * goes into a list with its callbacks, which this class never calls itself.
 */
namespace Client.Tests;

/// <summary>Stands for the screens: keeps what they would show.</summary>
public sealed class NotingPlayer : ILockScreen, IMessageBox
{
    public List<(string Text, Action? Ok, Action? Cancel)> Boxes { get; } = [];

    public bool IsLocked { get; private set; }

    public void LockScreen() => IsLocked = true;

    public void UnlockScreen() => IsLocked = false;

    public void MessageBox(string msg, Action? okCallback, Action? cancelCallback, string? okText, string? cancelText) =>
        Boxes.Add((msg, okCallback, cancelCallback));
}
