/*
 * Passes script functions to C# as delegates and C# delegates to scripts, mostly through the
 * members of Playground.Main. The tests cover the combining and comparing of callbacks, the
 * conversion of arguments and results, and what remains of a callback after garbage collection,
 * after failed calls and after its script state is closed. Scripts leave their findings in globals
 * or return values, which C# then compares.
 */
namespace Engine.Tests;

/// <summary>Functions of scripts as callbacks of C#.</summary>
public class CallbackTests : ScriptTest
{
    [Fact]
    public void AFunctionIsStoredComparedAndRemoved()
    {
        // The callbacks are first, second, first when the object rings, which gives "121".
        // Subtracting removes the last first, so the second ring adds "12". Once second is gone
        // too, the rest equals first again, and removing that leaves nil.
        Assert.Equal([true, true, true], Scripts.Run("""
            calls = ''
            it = Playground.Main
            function first() calls = calls .. '1' end
            function second() calls = calls .. '2' end
            it.Callback = it.Callback + first
            local same = it.Callback == first
            it.Callback = it.Callback + second + first
            it:Ring()
            it.Callback = it.Callback - first
            it:Ring()
            it.Callback = it.Callback - second
            local left = it.Callback == first
            it.Callback = it.Callback - first
            return same, left, it.Callback == nil
            """));
        Assert.Equal("12112", Scripts.Find<string>("calls"));
    }

    [Fact]
    public void TheSameFunctionMakesEqualCallbacks()
    {
        var first = Scripts.Run("function f() end return f")[0] as ScriptFunction;
        Run("it.Callback = f");
        Action? callback = Playground.Main.Callback;
        // The delegate is still held here while the collector runs, so storing f again must give
        // an equal one.
        GC.Collect();
        Run("it.Callback = f");

        Assert.Equal(callback, Playground.Main.Callback);
        Assert.Equal(first, Scripts.Find<ScriptFunction>("f"));
        Assert.NotEqual(first, Scripts.Find<ScriptFunction>("print"));
    }

    [Fact]
    public void EventsAreChangedByAddingAndSetting()
    {
        Run("""
            heard = 0
            function hear(number) heard = heard + number end
            it.Changed = it.Changed + hear
            it:Raise(3)
            it.Changed = it.Changed - hear
            it:Raise(4)
            """);

        // Only the 3 is heard. A handler that was not removed would make it 7.
        Assert.Equal(3, Scripts.Find<int>("heard"));
    }

    [Fact]
    public void ACallbackHasAnySignatureAndAResult()
    {
        Scripts.Expose("", typeof(Playground.Anything));
        Run("""
            it.Question = function(number, text) return number .. text end
            it.Loose = Playground.Anything(function(...) got = {...} end)
            """);

        Playground.Main.Loose!([0, 255], new(1, 2, 3), new SceneObject("tree"), 1L << 40, Playground.Mood.Wild);

        Assert.Equal(42, Playground.Main.Question!(4, "2"));
        // The script holds the bytes 0 and 255 as they are, hence the length of 2 below. Read back
        // as text, 255 is not valid UTF-8 and becomes the replacement character. The long and the
        // enumeration value arrive as numbers.
        Assert.Equal(["\0\xFFFD", 3.0, "tree", 1099511627776.0, 200.0], Scripts.Run("return got[1], got[2].z, got[3].Name, got[4], got[5]"));
        Assert.Equal(2.0, Run("return #got[1]"));
    }

    [Fact]
    public void ScriptsCallTheCallbacksOfCSharp()
    {
        Playground.Main.Question = static (number, text) => number + text.Length;

        Assert.Equal(8.0, Run("return it.Question(5, 'abc')"));
    }

    [Fact]
    public void AFunctionThatComesAgainIsNeverMistakenForAnother()
    {
        // The table old keeps the nine functions alive in the script, while C# drops its callbacks
        // for them.
        Run("""
            old, told = {}, {}
            for i = 1, 9 do
              old[i] = function() told[#told + 1] = i end
              it.Callback = old[i]
            end
            it.Callback = nil
            """);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Scripts.Collect();
        // The old ones' slots are free again: these take them.
        Run("for i = 1, 9 do it.Callback = it.Callback + function() end end");
        // The loop below overwrites Callback, so this reference is what keeps the nine new
        // callbacks, and with them their slots, in use.
        Action others = Playground.Main.Callback!;
        Run("for i = 1, 9 do it.Callback = old[i] it.Callback() end");
        // Each old function writes its own number, so a mix-up with a new one would leave a digit
        // out.
        Assert.Equal("123456789", Run("return table.concat(told)"));
        GC.KeepAlive(others);
    }

    /// <summary>What they left on the scripts' stack would soon be written beyond its end.</summary>
    [Fact]
    public void CallsThatFailLeaveNothingBehind() => Assert.Equal(50_000.0, Run("""
        local failures
        local function descend()
          if not pcall(it.Do, it, descend) then failures = failures or it:CountFailures(function() end, 50000) end
        end
        descend()
        return failures
        """));

    [Fact]
    public void CallbacksOfAClosedStateDoNothing()
    {
        Run("""
            it.Callback = function() error 'called' end
            it.Question = function() return 5 end
            """);
        ScriptFunction print = Scripts.Find<ScriptFunction>("print")!;
        ScriptTable text = Scripts.Find<ScriptTable>("string")!;

        Scripts.Dispose();

        // The function would raise an error if it still ran. Calls that need a result get the
        // default, 0 instead of 5.
        Playground.Main.Callback!();
        Assert.Equal(0, Playground.Main.Question!(1, ""));
        Assert.Empty(print.Call("a"));
        text["a"] = 1;
        Assert.Null(text["a"]);
        Assert.Null(Scripts.Find<ScriptTable>("string"));
    }

    /// <summary>The way back to the login screen: a script's own call ends its state.</summary>
    [Fact]
    public void AStateClosedByItsOwnScriptRunsThatScriptToItsEnd()
    {
        // Ringing disposes of the state while its script is running. The lines after it must still
        // set Number and return both results, and only then do new runs give nothing.
        Playground.Main.Callback = Scripts.Dispose;

        Assert.Equal(["Engine.Tests.Playground", 1.0], Scripts.Run("local it = Playground.Main it:Ring() it.Number = 1 return tostring(it), it.Number"));
        Assert.True(Scripts.IsClosed);
        Assert.Empty(Scripts.Run("return 1"));
    }
}
