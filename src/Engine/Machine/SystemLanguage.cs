namespace Engine;

/// <summary>Languages that the game distinguishes. Servers are sent the numbers, so new ones come last.</summary>
public enum SystemLanguage
{
    Other,
    Chinese,
    ChineseSimplified,
    ChineseTraditional,
    English,
    French,
    Spanish,
    Portuguese,
    Italian,
    German,
    Russian,
    Japanese,
    Korean,
}
