using Qorlith;

/// <summary>A defense or unit that stands in a level. Its members are for templates and level tools: battles set none.</summary>
public class XLevelInuObject : XLevelElement
{
    public QorUnit? mUnit;
    public QorBuild? mBuild;

    public object? mTempHeroData { get; set; }
}
