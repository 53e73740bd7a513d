/*
 * Makes scripts fail in many ways and checks that the caller gets a ScriptException with a useful
 * message, location and trace, while the state stays usable. Errors cross the border between
 * script and C# in both directions, sometimes several times in one call. Further tests go to the
 * end of the script's stack, put metatables on the globals and repeat failures until anything left
 * behind would add up.
 */
namespace Engine.Tests;

/// <summary>Whatever goes wrong in a script must reach its caller and leave the program running.</summary>
public class ScriptErrorTests : ScriptTest
{
    [Fact]
    public void AnErrorNamesFileLineAndTheFunctionsThatRan()
    {
        Modules["screens/login"] = """
            login = {}
            local function check(name)
              return name.first.second
            end
            function login.Show()
              check {}
              return 1
            end
            """;
        Scripts.Require("screens/login");

        var error = Assert.Throws<ScriptException>(() => Scripts.Find<ScriptFunction>("login.Show")!.Call());

        Assert.StartsWith("screens/login:3: attempt to index", error.Message);
        Assert.Matches("screens/login:3: in function 'check'(.|\n)*screens/login:6: in function", error.ScriptTrace);
        Assert.Contains("screens/login:6:", error.ToString());
    }

    [Fact]
    public void AnErrorInNestedCallbacksKeepsItsFirstLocationAndCause()
    {
        // The error passes through two calls of Do on its way out. Neither may put its own
        // location before "deep:4", and the exception thrown by Fail must still be the inner one.
        var error = Assert.Throws<ScriptException>(() => Scripts.Run("""
            local it = Playground.Main
            it:Do(function()
              it:Do(function()
                it:Fail 'broken'
              end)
            end)
            """, "deep"));

        Assert.Equal("deep:4: InvalidOperationException: broken", error.Message);
        Assert.IsType<InvalidOperationException>(error.InnerException);
        // The trace runs from the inside out, with the C# functions between the script lines that
        // called them.
        Assert.Matches("C#: in function 'Fail'\n\tdeep:4:(.|\n)*C#: in function 'Do'\n\tdeep:3:(.|\n)*deep:2:", error.ScriptTrace);
    }

    /// <summary>
    /// The tail call "return f()" drops its caller's frame: all that is left to report is where that function begins.
    /// </summary>
    [Theory]
    [InlineData("return it:Fail 'broken'", "InvalidOperationException: broken")]
    [InlineData("return error 'broken'", "broken")]
    [InlineData("return it:Sum(5)", "Playground.Sum: argument 1 must be a List_Single, not a number")]
    public void AnErrorInATailCallStillHasALocation(string last, string message)
    {
        Scripts.Run($"local it = Playground.Main\nfunction press()\n{last}\nend\nit.Callback = press", "login");

        // The same function is called once as a ScriptFunction and once as a delegate, and both
        // ways must report alike.
        foreach (Action call in (Action[])[() => Scripts.Find<ScriptFunction>("press")!.Call(), Playground.Main.Callback!])
        {
            var error = Assert.Throws<ScriptException>(call);
            Assert.Equal($"login:2: {message}", error.Message);
            Assert.EndsWith("login:2: in the function that C# called", error.ScriptTrace);
        }
    }

    /// <summary>
    /// The script's pcall gets the C# exception as an ordinary error message, and select skips the
    /// false in front of it.
    /// </summary>
    [Fact]
    public void AScriptCanCatchWhatCSharpThrows() =>
        Assert.Equal("text:1: InvalidOperationException: broken", Run("return select(2, pcall(function() it:Fail 'broken' end))"));

    /// <summary>
    /// The recursion "1 + f()" needs its frame for the addition, so it fills the stack, where a
    /// tail call would loop forever. Recursion through Do ends at a limit on nested calls instead.
    /// One case passes the message on with level 0 from each depth, which adds no locations on the
    /// way up. A coroutine can't yield across Do, as a C# call lies between.
    /// </summary>
    [Theory]
    [InlineData("error {code = 5}", "table: ")]
    [InlineData("error()", "nil")]
    [InlineData("error(setmetatable({}, {__tostring = function() error 'again' end}))", "")]
    [InlineData("local function f() return 1 + f() end f()", "stack overflow")]
    [InlineData("coroutine.wrap(function() it:Do(coroutine.yield) end)()", "attempt to yield across C-call boundary")]
    [InlineData("coroutine.wrap(function() it:Fail 'inside' end)()", "inside")]
    [InlineData("local function f() it:Do(f) end f()", "too deeply")]
    [InlineData("local function f() local ok, why = pcall(it.Do, it, f) error(why, 0) end f()", "too deeply")]
    [InlineData("local t = {} t.t = setmetatable(t, {__index = function(_, k) return t[k] end}) return t.a", "stack overflow")]
    [InlineData("Engine.Material(Engine.Shader.Find 'Lti')", "needs a shader")]
    public void TheProgramOutlives(string script, string message)
    {
        var error = Assert.Throws<ScriptException>(() => Run(script));

        Assert.Contains(message, error.Message);
        // The state must still run scripts after the error.
        Assert.Equal(2.0, Run("return 1 + 1"));
    }

    /// <summary>C# is called with less and less room on the script's stack, down to none.</summary>
    [Fact]
    public void CSharpCanBeCalledAtTheEndOfTheStack()
    {
        // The first run calls no C#, since no depth exceeds infinity, and only measures how deep
        // dig gets. Each of the twelve others calls C# in about the last 100 levels, so some 1200
        // calls are the most to expect. The one to twelve additional nils shift the stack, so that
        // its end falls on a different place in the calls each time. A call counts only if both C#
        // methods returned.
        Assert.InRange((double)Run("""
            local place, deepest, calls = {x = 1, y = 2, z = 3}, math.huge, 0
            local function dig(depth)
              if depth > deepest - 100 then
                it:Middle(place, place)
                it:Do(function() return it:Row(3), it.Names end)
                calls = calls + 1
              end
              reached = depth
              return 1 + dig(depth + 1)
            end
            local function shift(...) return 1 + dig(1) end
            pcall(shift)
            deepest = reached
            for i = 1, 12 do
              local ok, why = pcall(shift, unpack({}, 1, i))
              assert(not ok and why:find 'stack overflow', why)
            end
            return calls
            """)!, 600, 1200);
    }

    [Fact]
    public void AGuardedTableOfGlobalsStopsNothing()
    {
        // The global known is set before the guard, which would refuse it afterwards.
        Scripts.Run("""
            known = {Show = function() return 5 end}
            setmetatable(_G, {
              __index = function(_, name) error('unknown global ' .. name, 2) end,
              __newindex = function(_, name) error('new global ' .. name, 2) end,
            })
            """);

        // The guard raises an error for the unknown name, and Find must turn that into null.
        Assert.Null(Scripts.Find<ScriptFunction>("unknown.Show"));
        Assert.Equal(5.0, Scripts.Find<ScriptFunction>("known.Show")!.Call<double>());
        // Exposing creates the global New, which the guard would forbid to a script.
        Scripts.Expose("New.Module", typeof(Corner));
        Assert.Equal(6.0, Run("return New.Module.Corner(2, 3).Area"));
        Assert.Throws<ScriptException>(() => Run("return unknown"));
    }

    [Fact]
    public void ASearchThatSearchesForItselfEnds()
    {
        // Look calls Find for the same name, which is still missing and so asks __index again.
        Run("setmetatable(_G, {__index = function(_, name) return Playground.Main:Look(name) end})");

        Assert.Null(Scripts.Find<object>("unknown"));
    }

    /// <summary>A finaliser runs whenever the collector does, inside any call: an error there would reach no handler.</summary>
    [Fact]
    public void AScriptCantMakeAFinaliser()
    {
        // All five attempts must fail. The tables at the end may be given a __gc, but it must not
        // run.
        Run("""
            for _, make in ipairs {
              function() getmetatable(newproxy(true)).__gc = error end,
              function() getmetatable(it).__gc = error end,
              function() getmetatable(print).__gc = error end,
              function() setmetatable(it, {__gc = error}) end,
              function() debug.getregistry() end,
            } do
              assert(not pcall(make))
            end
            for i = 1, 100 do setmetatable({}, {__gc = function() error 'raised' end}) end
            """);
        Scripts.Collect();
        // New tables make the collector work inside a running call too.
        Run("for i = 1, 10000 do local _ = {} end");
    }

    /// <summary>The stack has room for 65,000 values: what is left there by a failure would fill it.</summary>
    [Fact]
    public void FailuresLeaveNothingOnTheStack()
    {
        var fail = (ScriptFunction)Scripts.Run("return function() error 'failed' end")[0]!;
        for (int i = 0; i < 20_000; i++)
        {
            // Three arguments left by each failed call would come to 60,000 values.
            Assert.Throws<ScriptException>(() => fail.Call(1, 2, 3));
            for (int j = 0; j < 5; j++)
                Scripts.Find<ScriptFunction>("nothing.here");
        }
    }
}
