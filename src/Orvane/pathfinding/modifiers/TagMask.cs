namespace Orvane;

/// <summary>Which tags a change concerns, and what they are changed to.</summary>
public class TagMask(int change = 0, int set = 0)
{
    public int tagsChange = change;
    public int tagsSet = set;

    /// <summary>Both masks in binary.</summary>
    public override string ToString() => $"{tagsChange:b}\n{tagsSet:b}";
}
