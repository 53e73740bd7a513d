/*
 * Checks the script environment: which library functions exist, how modules are loaded once and
 * reloaded, where print goes, and how C# reads globals and tables. Modules is the source that
 * require looks into, so a test fills it before it loads anything. Find and Get look up the same
 * names but differ in what they log.
 */
namespace Engine.Tests;

/// <summary>Which functions scripts find, and how modules are loaded.</summary>
public class ScriptLibraryTests : ScriptTest
{
    [Fact]
    public void ScriptsReachNothingOutsideTheirSandbox()
    {
        Assert.Equal("clock date difftime time", Run("""
            local names = {}
            for name in pairs(os) do names[#names + 1] = name end
            table.sort(names)
            return table.concat(names, ' ')
            """));
        // For a dotted name such as string.dump the table is there, but the function in it must
        // not be.
        foreach (string name in (string[])["io", "debug", "package", "ffi", "jit", "dofile", "loadfile", "newproxy", "string.dump"])
            Assert.Null(Scripts.Find<object>(name));
        // Both strings begin like compiled Lua code, which must be refused, while source text
        // still loads. The parentheses keep only the first result and drop the error message.
        Assert.Equal([null, null], Scripts.Run("return (load '\\27LJ\\2'), (loadstring '\\27Lua')"));
        Assert.Equal(3.0, Run("return load 'return 1 + 2' ()"));
        Assert.Equal([true, null], Scripts.Run("return Engine.Shader.Find ~= nil, Engine.Shader.Read"));
    }

    [Fact]
    public void AModuleRunsOnceUntilItIsReloaded()
    {
        Modules["data"] = "runs = (runs or 0) + 1 return {runs = runs}";
        Modules["screen"] = "return require 'data'.runs + require 'data'.runs";

        // Both calls of require share one run of data, which gives 1 + 1. A second run would make
        // it 3.
        Assert.Equal(2.0, Scripts.Require("screen"));
        Assert.Equal(2.0, Run("return reload 'data'.runs"));
        // After the reload, require gives the new result without running the module a third time.
        Assert.Equal(2.0, Run("return require 'data'.runs"));
    }

    [Theory]
    [InlineData("missing", "there is no module 'missing'")]
    [InlineData("broken", "broken:2: '=' expected near 'is'")]
    [InlineData("ring", "the module 'ring' requires itself")]
    public void AModuleThatCantBeLoadedSaysWhy(string id, string message)
    {
        // The empty first line shows that the location counts lines of the module.
        Modules["broken"] = "\nthis is no script";
        Modules["ring"] = "require 'ring'";

        var error = Assert.Throws<ScriptException>(() => Scripts.Require(id));

        Assert.Contains(message, error.Message);
    }

    [Fact]
    public void WhatScriptsPrintIsLogged()
    {
        var lines = new List<string>();
        Action<LogLine> listen = line => lines.Add(line.Text);
        Log.Written += listen;
        Run("print('a', 1, nil, it)");
        // The log outlives this test, so the listener has to be taken off again.
        Log.Written -= listen;

        Assert.Equal(["a\t1\tnil\tEngine.Tests.Playground"], lines);
    }

    [Fact]
    public void TablesAreReadWrittenAndCopied()
    {
        Scripts.Run("MenuList = {login = 'ui/login', city = 'ui/city'} Base = {Show = print} Window = setmetatable({}, {__index = Base})");
        ScriptTable menus = Scripts.Find<ScriptTable>("MenuList")!;

        menus["map"] = "ui/map";
        // Setting null removes the key, so the table is left with city and map.
        menus["login"] = null;

        Assert.Equal("ui/map", menus["map"]);
        Assert.Equal(
            new Dictionary<string, string> { ["city"] = "ui/city", ["map"] = "ui/map" }, menus.To<Dictionary<string, string>>());
        Assert.Equal(2, Scripts.Find<Dictionary<string, object>>("MenuList")!.Count);
        // Window has no Show itself. It is found through the __index of its metatable.
        Assert.NotNull(Scripts.Find<ScriptFunction>("Window.Show"));
    }

    [Fact]
    public void GetLogsWhatIsMissingAndFindDoesNot()
    {
        Assert.Null(Scripts.Find<ScriptFunction>("ExitGame"));
        // There is a global named string, but it is a table, and the wrong type counts as not
        // found.
        Assert.Null(Scripts.Find<ScriptFunction>("string"));
        Assert.Empty(TakeProblems());

        Assert.Null(Scripts.Get<ScriptFunction>("ExitGame"));
        Assert.Equal(0, Scripts.Get<int>("Level"));
        // The missing int still gives 0, and both problems are logged in the order of the calls.
        Assert.Equal(["The scripts have no ExitGame.", "The scripts have no Level."], TakeProblems());
    }

    [Fact]
    public void ManyArgumentsAndResultsArriveInOrder()
    {
        // Every seventh value is null, beginning with the first, so gaps must neither shift nor
        // shorten the list. The rest are doubles, the type in which script numbers come back.
        object?[] many = [.. Enumerable.Range(0, 100).Select(i => i % 7 == 0 ? null : (object)(double)i)];

        Assert.Equal(many, ((ScriptFunction)Scripts.Run("return function(...) return ... end")[0]!).Call(many));
    }
}
