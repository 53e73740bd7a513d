using System.Globalization;

namespace Qorlith;

/// <summary>What decides between two movers that meet. It stands in their objects' names, such as "3&amp;17&amp;2".</summary>
/// <param name="Score">Null until another has given way to it.</param>
internal readonly record struct RightOfWay(int Priority, uint Number, int? Score)
{
    /// <returns>Null for an object that is no mover.</returns>
    public static RightOfWay? Of(SceneObject obj)
    {
        ReadOnlySpan<char> name = obj.Name;
        Span<Range> parts = stackalloc Range[3];
        int count = name.Split(parts, '&');
        if (count < 2 || !int.TryParse(name[parts[0]], CultureInfo.InvariantCulture, out int priority) ||
            !uint.TryParse(name[parts[1]], CultureInfo.InvariantCulture, out uint number))
            return null;
        return new(priority, number, count > 2 && int.TryParse(name[parts[2]], CultureInfo.InvariantCulture, out int score) ? score : null);
    }

    public bool YieldsTo(RightOfWay other)
    {
        if (other.Score is { } theirs && theirs != (Score ?? 0))
            return theirs > (Score ?? 0);
        if (other.Score is null && Score is not null)
            return false;
        return Priority == other.Priority ? Number < other.Number : Priority < other.Priority;
    }

    public override string ToString() =>
        Score is null ? FormattableString.Invariant($"{Priority}&{Number}") : FormattableString.Invariant($"{Priority}&{Number}&{Score}");
}
