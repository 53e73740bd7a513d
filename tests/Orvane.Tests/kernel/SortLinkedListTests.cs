/*
 * Checks sorting, enumeration and clearing of SortLinkedList on one list of keyed letters. xUnit
 * makes a new instance of the class for each test, so the list starts out empty. Fill adds four
 * elements in a fixed order, and Read rewinds the list and joins the names, so a whole order is
 * compared as one short string.
 */
namespace Orvane.Tests.Kernel;

public class SortLinkedListTests
{
    private readonly SortLinkedList<(int Key, char Name)> list = new();

    [Fact]
    public void ElementsAreSortedAndEqualOnesStayInOrder()
    {
        list.SetCompareCallback((a, b) => a.Key.CompareTo(b.Key));
        Fill();
        // Keys 5, 3, 5, 1 arrive as a, b, c, d. Sorted they give d, b, a, c, with a still ahead of
        // its equal c.
        Assert.Equal("dbac", Read());
        // Read left the list at its end, and it stays there until ResetNext.
        Assert.False(list.Next(out _));
        Assert.Equal("dbac", Read());
    }

    [Fact]
    public void WithoutAComparisonTheNewestComesFirst()
    {
        Assert.Equal("", Read());
        Fill();
        Assert.Equal("dcba", Read());
    }

    [Fact]
    public void ClearForgetsTheComparisonToo()
    {
        list.SetCompareCallback((a, b) => a.Key.CompareTo(b.Key));
        Fill();
        list.Clear();
        Assert.Equal((0, ""), (list.Count, Read()));
        Fill();
        Assert.Equal("dcba", Read());
    }

    [Fact]
    public void ALongListDoesNotExhaustTheStack()
    {
        list.SetCompareCallback((_, _) => 0);
        for (int i = 0; i < 20_000; i++)
            list.Add((i, '-'));
        Assert.Equal(20_000, Read().Length);
        list.Clear();
    }

    private void Fill()
    {
        foreach ((int, char) element in new[] { (5, 'a'), (3, 'b'), (5, 'c'), (1, 'd') })
            list.Add(element);
    }

    private string Read()
    {
        var names = new List<char>();
        list.ResetNext();
        while (list.Next(out (int Key, char Name) element))
            names.Add(element.Name);
        return string.Concat(names);
    }
}
