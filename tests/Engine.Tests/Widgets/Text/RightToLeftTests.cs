namespace Engine.Tests;

public class RightToLeftTests
{
    [Theory]
    // Words: each letter takes the form of its place, lam and alef become one sign, and the whole is turned round.
    [InlineData("سلام", "\uFEE1\uFEFC\uFEB3")]
    [InlineData("باب", "\uFE8F\uFE8E\uFE91")]
    [InlineData("پنجگی", "\uFBFD\uFB95\uFEA0\uFEE8\uFB58")]
    // Numbers and other scripts keep their own order, also with signs inside.
    [InlineData("باب 1,250.5", "1,250.5 \uFE8F\uFE8E\uFE91")]
    [InlineData("باب Level 12 (باب)", "(\uFE8F\uFE8E\uFE91) Level 12 \uFE8F\uFE8E\uFE91")]
    [InlineData("Player: باب 7", "Player: 7 \uFE8F\uFE8E\uFE91")]
    // Colours keep their words.
    [InlineData("باب [ff0000]10[-] باب", "\uFE8F\uFE8E\uFE91 [ff0000]10[-] \uFE8F\uFE8E\uFE91")]
    [InlineData("باب [ff0000]با [00ff80]ب[-][-]", "[00ff80]\uFE8F[-][ff0000] \uFE8E\uFE91[-] \uFE8F\uFE8E\uFE91")]
    // Each line on its own.
    [InlineData("باب 1\nباب 2", "1 \uFE8F\uFE8E\uFE91\n2 \uFE8F\uFE8E\uFE91")]
    [InlineData("no such letters", "no such letters")]
    public void LettersAreJoinedAndInVisualOrder(string text, string drawn)
    {
        Assert.Equal(drawn, RightToLeft.Shape(text));
        Assert.Equal(drawn, RightToLeft.Shape(drawn));
    }
}
