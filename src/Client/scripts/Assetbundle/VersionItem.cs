using System.Globalization;

/// <summary>A bundle in a version list; every value is a string there.</summary>
/// <param name="mName">Also its path in the cache.</param>
/// <param name="mVersion">The prefix of its download address.</param>
/// <param name="mNeed">"1" when it is needed before play.</param>
internal sealed record VersionItem(string mName, string mVersion, string mMd5, string mSize, string mNeed)
{
    /// <summary>In bytes; negative when the list holds no usable number.</summary>
    public long Size => int.TryParse(mSize, NumberStyles.None, CultureInfo.InvariantCulture, out int size) ? size : -1;

    public bool IsNeededBeforePlay => mNeed == "1";
}
