namespace ContentTool.Checks;

/// <summary>What scripts and templates name.</summary>
public enum Kind
{
    Text,
    Template,
    Script,
    Sprite,
    Sound,
    Music,
}
