namespace Orvane.SLGPVP;

/// <summary>
/// The offsets at which an object stands next to a square of its size, all the way round. Around a larger square those
/// above and to the right lie within it, so that searches look there too.
/// </summary>
internal struct GridRing(int centerSize, int size)
{
    private int orient;
    private int place = -1;

    public readonly (int X, int Y) Current => OrvGridMap.OffsetAt(orient, place, size);

    public readonly GridRing GetEnumerator() => this;

    public bool MoveNext()
    {
        place++;
        if (place >= Math.Max(1, centerSize * OrvGridMap._FindCount[orient]))
        {
            orient++;
            place = 0;
        }
        return orient < OrvGridMap._FindCount.Length;
    }
}
