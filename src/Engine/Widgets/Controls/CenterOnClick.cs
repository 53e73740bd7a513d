namespace Engine;

/// <summary>A click centres its object in the enclosing scroll view.</summary>
public sealed class CenterOnClick : Control
{
    protected internal override void OnClick() => Owner.GetInParents<CenterOnChild>()?.CenterOn(Owner);
}
