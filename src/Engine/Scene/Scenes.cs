namespace Engine;

/// <summary>
/// Loads and unloads scenes: templates in the folder "scenes", whose children become root objects. A scene changes between two
/// frames, so that no object is removed while it runs.
/// </summary>
public sealed class Scenes
{
    private readonly Queue<SceneLoad> waiting = [];
    private bool unloads;

    /// <summary>The name of the loaded scene; empty when no scene is loaded.</summary>
    public string Current { get; private set; } = "";

    /// <summary>Replaces the current scene when this frame ends, however long it takes to read the new one.</summary>
    public SceneLoad Load(string name) => Add(new SceneLoad(name, null));

    /// <summary>Reads what the scene needs over several frames, then replaces the current scene.</summary>
    public SceneLoad LoadAsync(string name) => Add(new SceneLoad(name, Game.Content.StartPrefetch(typeof(SceneObject), IdOf(name))));

    /// <summary>Destroys a scene's objects at the end of this frame. Does nothing unless it is the current scene.</summary>
    public void Unload(string name) => unloads |= name == Current;

    internal void Change()
    {
        if (unloads)
            Clear();
        unloads = false;
        // Loads requested by a new scene's components wait for the next frame: scenes could load one another forever.
        for (int count = waiting.Count; count > 0; count--)
        {
            SceneLoad load = waiting.Dequeue();
            if (!load.IsRead)
            {
                waiting.Enqueue(load);
                continue;
            }
            Enter(load.Name);
            load.Finish();
        }
    }

    private static string IdOf(string name) => "scenes/" + name;

    private SceneLoad Add(SceneLoad load)
    {
        waiting.Enqueue(load);
        return load;
    }

    private void Enter(string name)
    {
        if (Game.Content.Load<SceneObject>(IdOf(name)) is not { } template)
        {
            Log.Error($"There is no scene \"{name}\".");
            return;
        }
        Clear();
        Current = name;
        Copier.Copy(template).EnterSceneWithoutRoot();
    }

    private void Clear()
    {
        Game.SceneGraph.Clear(keepPersistent: true);
        Current = "";
    }
}
