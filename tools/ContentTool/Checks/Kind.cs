namespace ContentTool.Checks;

/// <summary>What scripts and templates name.</summary>
public enum Kind
{
    Text,
    Template,
    Sprite,
    Sound,
    Music,
}
