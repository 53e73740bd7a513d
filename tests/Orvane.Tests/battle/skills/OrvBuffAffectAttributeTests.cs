/*
 * Checks an attribute that buffs change and that finds back to its base value. Buffs count
 * themselves in with ReferenceCount and out with ReleaseCount; the release that leaves no holder
 * resets the value and calls the callback given to Init. The attribute keeps the kind of value it
 * starts with, and that kind decides which changes take hold and how Parse reads a text.
 */
namespace Orvane.Tests.Battle.Skills;

public class OrvBuffAffectAttributeTests
{
    [Fact]
    public void TheBaseValueReturnsWhenTheLastBuffLetsGo()
    {
        int resets = 0;
        OrvBuffAffectAttribute speed = Attribute((fInt)10, () => resets++);
        for (int holder = 0; holder < 2; holder++)
        {
            speed.ReferenceCount();
            speed.AddPercent(0.5f);
        }
        // Percentages are of the base, not of the current value: 10 + 5 + 5 = 20, where
        // compounding would give 22.5.
        Assert.Equal(20, speed.FCurValue);

        speed.ReleaseCount();
        Assert.Equal((20, 0), ((int)speed.FCurValue, resets));
        speed.ReleaseCount();
        Assert.Equal((10, 1), ((int)speed.FCurValue, resets));

        // Damage over time resets its attribute while buffs still hold it: they let go later all the same.
        speed.Add((fInt)3);
        speed.ReleaseCount();
        // No holder was left, and still the extra release turns 13 back into 10 and calls the
        // callback again.
        Assert.Equal((true, 2), (speed.EqualSource(), resets));
    }

    [Fact]
    public void ValuesOfAnotherKindChangeNothing()
    {
        OrvBuffAffectAttribute team = Attribute(3), state = Attribute(true);

        Assert.False(team.Add((fInt)1));
        Assert.False(team.Set(true));
        Assert.False(state.Add(1));
        state.AddPercent(state.Parse("true"));
        team.AddPercent((fInt)0.5f);
        Assert.False(((OrvBuffValue)3).TryFloatMul((fInt)2, out _));
        Assert.True(team.EqualSource() && state.EqualSource());

        // Unlike the fixed-point value above, a float does act on an integer: 3 + 1.5, cut to 4.
        team.AddPercent((OrvBuffValue)0.5f);
        Assert.Equal(4, team.ICurValue);
    }

    [Fact]
    public void ATextIsReadAsWhatTheAttributeHolds()
    {
        Assert.Equal(7, Attribute(3).Parse("7").IValue);
        // A fraction is no integer and gives 0; it isn't cut or rounded.
        Assert.Equal(0, Attribute(3).Parse("0.5").IValue);
        Assert.Equal(-0.3f, Attribute((fInt)1).Parse("-0.3").FValue);
        Assert.Equal(default, Attribute((fInt)1).Parse("much").FValue);
        Assert.True(Attribute(false).Parse("tRuE").BValue);
        Assert.False(Attribute(true).Parse("1").BValue);
        Assert.Equal("a;b", Attribute("").Parse("a;b").SValue);
        Assert.False(Attribute("a").Parse("A").Equal("a"));
    }

    private static OrvBuffAffectAttribute Attribute(OrvBuffValue value, Action? reset = null)
    {
        var attribute = new OrvBuffAffectAttribute();
        attribute.Init(value, reset);
        return attribute;
    }
}
