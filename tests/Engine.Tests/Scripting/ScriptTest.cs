using System.Text;

namespace Engine.Tests;

/// <summary>A script state with <see cref="Playground"/> among its globals, and modules given as strings.</summary>
public abstract class ScriptTest : GameTest
{
    protected ScriptTest()
    {
        Scripts = new ScriptState(id => Modules.TryGetValue(id, out string? text) ? Encoding.UTF8.GetBytes(text) : null);
        Scripts.Expose("", typeof(Playground));
        Playground.Main = new Playground();
        Playground.Scripts = Scripts;
    }

    protected Dictionary<string, string> Modules { get; } = [];

    protected ScriptState Scripts { get; }

    /// <summary>Runs source code in which "it" is the playground, and returns its first result.</summary>
    protected object? Run(string text) => Scripts.Run($"local it = Playground.Main {text}").FirstOrDefault();

    public override void Dispose()
    {
        Scripts.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
