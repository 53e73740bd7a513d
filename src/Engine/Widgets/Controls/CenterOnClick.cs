namespace Engine;

/// <summary>A click brings its object to the middle of the scroll view around it.</summary>
public sealed class CenterOnClick : Control
{
    protected internal override void OnClick() => Owner.GetInParents<CenterOnChild>()?.CenterOn(Owner);
}
