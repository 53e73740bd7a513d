namespace ContentTool.Checks;

/// <summary>The kinds of content that scripts and templates refer to.</summary>
public enum Kind
{
    Text,
    Template,
    Script,
    Sprite,
    Sound,
    Music,
}
