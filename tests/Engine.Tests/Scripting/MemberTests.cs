/*
 * Evaluates short scripts against Playground and the engine's classes and compares what comes back
 * to C#. The tests go through the choice of overloads, the conversion of values in both
 * directions, writing to members, collections, structures and exposing classes late. The last
 * theory checks the message and location of mistakes. Most scripts reach the object under test as
 * "it", the same object that C# sees as Playground.Main, so a test can write on one side and read
 * on the other.
 */
namespace Engine.Tests;

/// <summary>What scripts can do with C# classes and their objects.</summary>
public class MemberTests : ScriptTest
{
    /// <summary>
    /// Some results need a second look. A whole number prefers int over uint and double, and -1
    /// wraps to 4294967295 where only uint is offered. A nil for an optional argument gives its
    /// default, so 'a' is still repeated twice. A table becomes a vector or colour only if its keys
    /// fit: the additional name leaves it a ScriptTable. Half turns 5 into 500 percent and gives
    /// back 250, which is 2.5. The sum 5 of Fixed and ReadOnly is 4 + 1 and counts on Number being
    /// 0. Absent members read as nil.
    /// </summary>
    [Theory]
    [InlineData("it:Pick(3)", "int 3")]
    [InlineData("it:Pick(3.5)", "double 3.5")]
    [InlineData("it:Pick('3')", "string 3")]
    [InlineData("it:Pick(Engine.SceneObject('tree'))", "object tree")]
    [InlineData("it:Pick{x = 1, y = 2, z = 3}", "vector 3")]
    [InlineData("it:Pick(3, 4)", "two 3 4")]
    [InlineData("it:Pick('a', 4, true)", "rest a 4|True")]
    [InlineData("it:OnlyUnsigned(-1)", "4294967295")]
    [InlineData("it:Bytes('\\0\\255a')", "00FF61")]
    [InlineData("it:Reverse('\\0\\255a')", "a\xFFFD\0")]
    [InlineData("it:Join('-', 'a', 'b')", "a-b")]
    [InlineData("it:Join('-', {'a', 'b', 'c'})", "a-b-c")]
    [InlineData("it:Join('-')", "")]
    [InlineData("it:Optional('a')", "aa")]
    [InlineData("it:Optional('a', nil, 'b')", "aab")]
    [InlineData("it:KindOf(Engine.SceneObject, 'a ')", "a SceneObject")]
    [InlineData("it:KindOf(1)", "Double")]
    [InlineData("it:KindOf{x = 1, y = 2}", "Vector2")]
    [InlineData("it:KindOf{r = 1, g = 1, b = 1, a = 1}", "Color")]
    [InlineData("it:KindOf{x = 1, y = 2, name = 'a'}", "ScriptTable")]
    [InlineData("it:KindOf(print)", "ScriptFunction")]
    [InlineData("it:KindOf(nil)", "none")]
    [InlineData("it:Sum{1, 2.5, 3}", 6.5)]
    [InlineData("it:Pairs{a = 1, b = 2}", "a1,b2")]
    [InlineData("it:Middle({x = 0, y = 0, z = 0}, {x = 4, y = 2, z = 0}).x", 2.0)]
    [InlineData("it:Half(5)", 2.5)]
    [InlineData("it:Paint(nil)", null)]
    [InlineData("it:Paint{r = 0.5, g = 1, b = 1}.a", 1.0)]
    [InlineData("it:Change(Playground.Mood.Wild)", 0.0)]
    [InlineData("it:Change(Playground.Mood.Calm)", 200.0)]
    [InlineData("Playground.Pick(it, 3)", "int 3")]
    [InlineData("Engine.Vector3.Length{x = 3, y = 4, z = 0}", 5.0)]
    [InlineData("Engine.Vector3(1, 2, 3).z", 3.0)]
    [InlineData("Engine.Quaternion.op_Multiply(Engine.Quaternion(0, 0, 1, 0), Engine.Quaternion(0, 0, 1, 0)).w", -1.0)]
    [InlineData("Playground.Limit", 7.0)]
    [InlineData("Playground(5, 'five').Number", 5.0)]
    [InlineData("Playground(5, 'five').Text", "five")]
    [InlineData("it.Fixed + it.ReadOnly", 5.0)]
    [InlineData("it.Absent", null)]
    [InlineData("it:Hidden().Value", null)]
    [InlineData("tostring(it)", "Engine.Tests.Playground")]
    public void AnExpressionGives(string expression, object? result)
    {
        // Mood is nested in Playground, so scripts find it as Playground.Mood even though no
        // module name is given.
        Scripts.Expose("", typeof(Playground.Mood));

        Assert.Equal(result, Run($"return {expression}"));
    }

    [Fact]
    public void FieldsAndPropertiesAreWritten()
    {
        // One assignment covers a field, a property and a static property.
        Run("it.Number, it.Text, Playground.Count = 5, 'five', 6");

        Assert.Equal((5, "five", 6), (Playground.Main.Number, Playground.Main.Text, Playground.Count));
    }

    [Fact]
    public void OutParametersBecomeExtraResults() =>
        Assert.Equal([false, 3.0, "a!"], Scripts.Run("return Playground.Main:Halve(7, 'a')"));

    [Fact]
    public void ListsAndDictionariesHaveItemsAndMembers()
    {
        // Indices are those of C# and start at 0. The first line joins "b" and the length 2 to
        // "b2". The sum for bob is worked out before bob is added, so Count is still 1.
        Run("""
            it.Names[0] = it.Names[1] .. #it.Names
            it.Names:Add 'c'
            it.Scores.bob = it.Scores.ann + it.Scores.Count + #it:Row(3) + it:Row(3)[2]
            """);

        Assert.Equal(["b2", "b", "c"], Playground.Main.Names);
        Assert.Equal(3 + 1 + 3 + 12, Playground.Main.Scores["bob"]);
        // After totable the items are in a script table that ipairs can walk from 1, which gives
        // "ab". The pairs are filtered for ann because bob is in the dictionary as well and their
        // order is not fixed.
        Assert.Equal("abann3", Run("""
            it.Names:Clear() it.Names:Add 'a' it.Names:Add 'b'
            local text = ''
            for _, name in ipairs(totable(it.Names)) do text = text .. name end
            for name, score in pairs(totable(it.Scores)) do if name == 'ann' then text = text .. name .. score end end
            return text
            """));
    }

    [Fact]
    public void AClassMayBeExposedAfterItsObjectsWerePushed()
    {
        // The same compiled function reads all three objects, so a lookup that was remembered from
        // before a class was exposed would show up here.
        var read = (ScriptFunction)Scripts.Run("return function(object) return object.First, object.Second end")[0]!;
        Assert.Equal([null, null], read.Call(new Derived()));
        Scripts.Expose("", typeof(Base));
        // With only Base exposed, an object of Derived shows what it inherits, and Second stays
        // nil.
        Assert.Equal([1.0, null], read.Call(new Derived()));
        Scripts.Expose("", typeof(Derived));
        Assert.Equal([1.0, 2.0], read.Call(new Derived()));
    }

    [Fact]
    public void AStructIsACopyThatCanBeChangedAndPassedBack()
    {
        Playground.Main.Corner = new(2, 3);
        Scripts.Expose("", typeof(Corner));

        // The copy goes from (2, 3) to (3, 3), grows to (4, 4) and ends as (4, 5), with an area of
        // 20. Main.Corner changes only through the assignment back, since the script works on its
        // own copy.
        Assert.Equal(20.0, Run("""
            local corner = it.Corner
            corner.X = 3
            corner:Grow(1)
            corner.Y = corner.Y + 1
            it.Corner = corner
            return corner.Area
            """));
        Assert.Equal(new(4, 5), Playground.Main.Corner);
    }

    /// <summary>Members change from interpreted to compiled expressions while they are used.</summary>
    [Fact]
    public void ManyCallsAllGiveTheSame() => Assert.Equal(20_000.0, Run("""
        local right, corner = 0, it.Corner
        Playground.Count = 0
        for i = 1, 20000 do
          Playground.Count = Playground.Count + 1
          local even, half, note = it:Halve(i, 'a')
          if it:Pick(i) == 'int ' .. i and half == math.floor(i / 2) and note == 'a!' and Playground.Count == i then
            right = right + 1
          end
        end
        return right
        """));

    /// <summary>What a screen does all day, with the classes that every state knows.</summary>
    [Fact]
    public void TheEngineIsWithinReach() =>
        Assert.Equal(["crate", 8.0, true], Scripts.Run("""
            local thing = Engine.SceneObject 'crate'
            thing.Position = {x = 0, y = 0, z = 9}
            local box = thing:Add(Engine.BoxCollider)
            thing:Get(Engine.BoxCollider).Size = {x = 2, y = 2, z = 2}
            local hit = Engine.Game.Physics:Raycast(Engine.Ray({x = 0, y = 0, z = 0}, {x = 0, y = 0, z = 1}))
            return hit.Object.Name, hit.Distance, hit.Collider == box and thing:GetAll(Engine.BoxCollider)[0] == box and Engine.Game.Physics:Raycast(
              Engine.Ray({x = 0, y = 0, z = 0}, {x = 0, y = 1, z = 0})) == nil
            """));

    [Theory]
    [InlineData("it:Sum('a')", "Playground.Sum: argument 1 must be a List_Single, not a string")]
    [InlineData("it:Middle({x = 1}, nil)", "Playground.Middle: argument 1 must be a table with the numbers x, y, z, not a table")]
    [InlineData("it.Sum({1})", "Playground.Sum needs its object: call it with a colon")]
    [InlineData("it.Number = 'a'", "Playground.Number must be a number, not a string")]
    [InlineData("it.Absent = 1", "Playground has nothing named 'Absent' that can be set")]
    [InlineData("it.ReadOnly = 1", "Playground has nothing named 'ReadOnly' that can be set")]
    [InlineData("it.Ring = 1", "Playground has nothing named 'Ring' that can be set")]
    [InlineData("Playground.Absent = 1", "this class has nothing static named 'Absent' that can be set")]
    [InlineData("it:Pick(true, {})", "Playground.Pick can't take these arguments. It takes ", true)]
    [InlineData("Engine.Preferences('/tmp/any')", "scripts can't construct a Preferences")]
    [InlineData("Engine.SceneObject.Find(nil)", "SceneObject.Find failed, probably because argument 1 is nil")]
    [InlineData("it:Fail('broken')", "InvalidOperationException: broken")]
    public void AMistakeIsRaisedWithItsLocation(string statement, string message, bool isHead = false)
    {
        var error = Assert.Throws<ScriptException>(() => Scripts.Run($"local it = Playground.Main\n{statement}", "screen"));

        // The 10 is the length of "screen:2: ", which stands before the message.
        Assert.Equal($"screen:2: {message}", isHead ? error.Message[..(message.Length + 10)] : error.Message);
    }

    private class Base
    {
        public int First = 1;
    }

    /// <summary>
    /// Has one field of its own and one inherited, to tell apart which of the two classes scripts
    /// know.
    /// </summary>
    private sealed class Derived : Base
    {
        public int Second = 2;
    }
}
