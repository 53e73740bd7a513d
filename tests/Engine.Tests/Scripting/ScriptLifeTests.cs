/*
 * Checks how long objects live when C# and scripts both refer to them. Snippets run in the state
 * that the base class creates, then collections on either side are forced, and what remains is
 * read from weak references, the state's object count or its memory use. Objects whose release is
 * observed are made in separate methods, so that no local of the test keeps them alive.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>Object lifetimes across C# and scripts.</summary>
public class ScriptLifeTests : ScriptTest
{
    [Fact]
    public void AnObjectIsTheSameWheneverItArrives()
    {
        Assert.Equal(true, Run("""
            local known = {[it] = true}
            local thing = Engine.SceneObject 'a'
            it.Names, it.Text = it.Names, thing.Name
            return known[Playground.Main] and it.Names == it.Names and thing == thing and thing ~= it
            """));
    }

    [Fact]
    public void ADisposedObjectReadsAsNil()
    {
        // Both names are globals and outlast this run; destroy keeps the method itself, for a call
        // after thing.Destroy has begun to read as nil.
        Scripts.Run("thing = Engine.SceneObject 'a' destroy = thing.Destroy thing:Destroy()");
        // Until a frame has passed the object is only marked: its name can still be read, though
        // IsDestroyed is already true.
        Assert.Equal(["a", true], Scripts.Run("return thing.Name, thing.IsDestroyed"));

        Frames();

        Assert.Equal([null, null, true, "nil", "none"], Scripts.Run("""
            thing.Name = 'b'
            return thing.Name, thing.Destroy, thing.IsDestroyed, tostring(thing), Playground.Main:KindOf(thing)
            """));
        Assert.Throws<ScriptException>(() => Scripts.Run("destroy(thing)"));
    }

    /// <summary>A raw table raises an error for such keys, which would end the process.</summary>
    [Fact]
    public void ATableOfADictionarySkipsInvalidKeys()
    {
        var sceneObject = new SceneObject("a");
        var count = (ScriptFunction)Scripts.Run("return function(all) local n = 0 for _ in pairs(totable(all)) do n = n + 1 end return n end")[0]!;
        var known = new Dictionary<SceneObject, int> { [sceneObject] = 1, [new SceneObject("b")] = 2 };
        // Takes effect without a frame, so one of the two keys is invalid by the time the table is
        // made, and one entry is counted.
        sceneObject.DestroyNow();

        Assert.Equal(1, count.Call<int>(known));
        Assert.Equal(1, count.Call<int>(new Dictionary<double, int> { [double.NaN] = 1, [2] = 2 }));
    }

    [Fact]
    public void NothingThatScriptsDroppedIsKept()
    {
        Run("it.Names = it.Names"); // what comes with the first use stays
        Scripts.Collect();
        int before = Scripts.ObjectCount;

        // The weak reference is all that comes back, so nothing here holds the object during the
        // collections.
        WeakReference dropped = UseAndDrop();
        Scripts.Collect();
        GC.Collect();

        Assert.False(dropped.IsAlive);
        Assert.Equal(before, Scripts.ObjectCount);
    }

    /// <summary>The object holds a function that holds the object: neither collector alone sees that both are free.</summary>
    [Fact]
    public void ACycleAcrossBothHeapsBreaksWhenItsObjectIsDisposed()
    {
        WeakReference ring = MakeRing();
        // MakeRing only asks for the destruction; this frame carries it out, and with it the ring
        // is broken.
        Frames();
        GC.Collect();

        Assert.False(ring.IsAlive);
    }

    [Fact]
    public void ReferencesAreReleased()
    {
        var make = (ScriptFunction)Scripts.Run("return function() return function() end, {string.rep('x', 1000)} end")[0]!;
        long least = long.MaxValue, most = 0;
        for (int round = 0; round < 20; round++)
        {
            for (int i = 0; i < 1000; i++)
            {
                object?[] results = make.Call();
                // Half of the tables are disposed by hand, while the other half and the functions
                // are left to their finalizers, so both ways of release are used.
                if (i % 2 == 0)
                    ((ScriptTable)results[1]!).Dispose();
            }
            GC.Collect();
            // Finalizers have to finish before the script collector runs, or what they release
            // would still count as used in this round.
            GC.WaitForPendingFinalizers();
            Scripts.Collect();
            least = Math.Min(least, Scripts.MemoryUsed);
            most = Math.Max(most, Scripts.MemoryUsed);
        }

        // The 19 rounds after the first make 19,000 calls, so even 6 bytes left behind by each
        // would exceed the limit.
        Assert.InRange(most - least, 0, 100_000);
    }

    /// <summary>Callbacks that come and go every frame, as a screen's do.</summary>
    [Fact]
    public void StepsOfTheCollectorKeepUp()
    {
        for (int frame = 0; frame < 3000; frame++)
        {
            Run("local thing = Playground() thing.Callback = function() it.Number = 1 end it:Do(thing.Callback)");
            Scripts.CollectStep();
            if (frame % 500 == 0)
                GC.Collect();
        }

        // Each of the 3000 turns makes a new playground, so a count of at most 1500 means that
        // they are reclaimed along the way.
        Assert.InRange(Scripts.ObjectCount, 0, 1500);
    }

    /// <summary>
    /// Inlined into the caller, its locals might count as in use until the caller ends, and the
    /// object would stay alive.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference UseAndDrop()
    {
        var obj = new Playground();
        Scripts.Find<ScriptFunction>("type")!.Call(obj);
        for (int i = 0; i < 100; i++)
            Scripts.Find<ScriptFunction>("type")!.Call(new Playground());
        return new WeakReference(obj);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference MakeRing()
    {
        SceneObject sceneObject = new SceneObject("a");
        Bell bell = sceneObject.Add<Bell>();
        Scripts.Expose("", typeof(Bell));
        Scripts.Find<ScriptFunction>("rawset")!.Call(Scripts.Find<ScriptTable>("_G"), "bell", bell);
        // The function captures own, which is the bell, and is stored in that bell's field,
        // closing the ring. Clearing the global leaves no other way to the bell from the scripts.
        Scripts.Run("local own = bell own.Rung = function() return own end bell = nil");
        sceneObject.Destroy();
        return new WeakReference(bell);
    }

    private sealed class Bell : Component
    {
        public Func<Bell>? Rung;
    }
}
