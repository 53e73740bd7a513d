/*
 * Tests CircularBuffer as a list whose index 0 is the oldest item. Adding to a full buffer drops
 * the oldest, while setting by index inserts and, when full, drops the newest. The other tests
 * cover searching for null, enumerators that outlive a change, and refused arguments.
 */
namespace Client.Tests;

public class CircularBufferTests
{
    /// <summary>
    /// A step of letters adds them, a digit with a letter sets at that index, and a digit with '-'
    /// removes there. So "abcde 1- f 0-" with capacity 3 goes cde, ce, cef, ef.
    /// </summary>
    [Theory]
    [InlineData(3, "abcd", "bcd")]
    [InlineData(3, "bcd 1x", "bxc")] // the newest makes room
    [InlineData(3, "bcd 3y", "cdy")] // at the end it is an append
    [InlineData(4, "ab 0z", "zab")]
    [InlineData(1, "ab 0x", "x")]
    [InlineData(3, "abcde 0-", "de")]
    [InlineData(3, "abcde 1- f 0-", "ef")]
    [InlineData(3, "abc 1- 2x d", "cxd")]
    public void ChangesKeepTheOrderFromTheOldest(int capacity, string steps, string expected)
    {
        var buffer = new CircularBuffer<char>(capacity);
        foreach (string step in steps.Split(' '))
        {
            // Removal is tested first, because "1-" begins with a digit too and would otherwise
            // store '-'.
            if (step.Length == 2 && step[1] == '-')
                buffer.RemoveAt(step[0] - '0');
            else if (char.IsDigit(step[0]))
                buffer[step[0] - '0'] = step[1];
            else
                step.ToList().ForEach(buffer.Add);
        }
        Assert.Equal(expected, string.Concat(buffer));
        Assert.Equal(expected.Length, buffer.Count);
        // The spare place in front shows that CopyTo honours its start index.
        var copy = new char[expected.Length + 1];
        buffer.CopyTo(copy, 1);
        Assert.Equal(expected, new string(copy, 1, expected.Length));
        // This holds only while no expected string repeats a letter, since IndexOf gives the first
        // match.
        Assert.All(expected, item => Assert.Equal(expected.IndexOf(item), buffer.IndexOf(item)));
    }

    [Fact]
    public void FindsNothingAsAnItem()
    {
        var buffer = new CircularBuffer<string?>(4) { "a", null, "a" };
        Assert.Equal((0, 1, -1), (buffer.IndexOf("a"), buffer.IndexOf(null), buffer.IndexOf("b")));
        Assert.True(buffer.Remove("a"));
        Assert.Equal([null, "a"], buffer);
    }

    [Fact]
    public void AChangeStopsAWalkThatGoesOn()
    {
        var buffer = new CircularBuffer<int>(3) { 1, 2 };
        using (IEnumerator<int> walk = buffer.GetEnumerator())
        {
            walk.MoveNext();
            buffer.Add(3);
            Assert.Equal("Collection changed", Assert.Throws<InvalidOperationException>(() => walk.MoveNext()).Message);
        }
        using (IEnumerator<int> walk = buffer.GetEnumerator())
        {
            walk.MoveNext();
            buffer.Clear();
            // Unlike Add, Clear ends a walk quietly instead of making it throw.
            Assert.False(walk.MoveNext());
        }
    }

    [Fact]
    public void RefusesWhatItHasNot()
    {
        Assert.Contains("Must be greater than zero", Assert.Throws<ArgumentException>(() => new CircularBuffer<int>(0)).Message);
        var buffer = new CircularBuffer<int>(3) { 1 };
        // Index 1 equals Count: reading there is refused, although setting there appends.
        Assert.Throws<IndexOutOfRangeException>(() => buffer[1]);
        Assert.Throws<IndexOutOfRangeException>(() => buffer.Insert(2, 0));
        Assert.Throws<IndexOutOfRangeException>(() => buffer.RemoveAt(-1));
        Assert.Equal([1], buffer);
    }
}
