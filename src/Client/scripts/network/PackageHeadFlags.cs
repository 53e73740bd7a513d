[Flags]
public enum PackageHeadFlags : byte
{
    /// <summary>The client sets it on every frame that isn't compressed; nothing reads it.</summary>
    Partial = 1,

    Zip = 64,
}
