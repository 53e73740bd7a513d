namespace Client.Tests;

/// <summary>The whole client without a window, over the sample content, and a player's hands.</summary>
public abstract class WholeClientTest : GameTest
{
    /// <summary>Far more than anything takes that a player waits for.</summary>
    private const int MostFrames = 300;

    /// <summary>Screens fade in and out.</summary>
    private const int FadeFrames = 15;

    protected static SceneObject? City => Game.SceneGraph.FindComponent<MainCity>()?.Owner;

    protected static GUIMgr Menus => GUIMgr.Instance;

    /// <summary>Starts the client as a new process would, which remembers nothing but what lies on the disk.</summary>
    protected void StartClient()
    {
        EarlierRun.Forget();
        Startup.Begin();
        FramesUntil(static () => City is not null);
        Frames(FadeFrames);
    }

    protected void RestartClient()
    {
        Game.Stop();
        Game.Start(Device, Game.Folders);
        StartClient();
    }

    protected static void FramesUntil(Func<bool> isSo)
    {
        for (int i = 0; !isSo(); i++)
        {
            Assert.True(i < MostFrames, "It never happened.");
            Frames();
        }
    }

    /// <summary>Clicks on something of an open menu.</summary>
    protected void Click(string menu, string path) => Click(Menus.FindMenu(menu)!.Owner.FindChild(path)!);

    protected void Click(SceneObject sceneObject)
    {
        Vector3 point = CameraOf(sceneObject)!.ToScreen(sceneObject.ToWorldPoint(sceneObject.Get<BoxCollider>()!.Center));
        Click(point.X, point.Y);
    }

    /// <summary>The camera that shows it.</summary>
    protected static Camera? CameraOf(SceneObject sceneObject) =>
        Game.SceneGraph.FindComponents<Camera>().OrderByDescending(static camera => camera.Depth).FirstOrDefault(camera => (camera.CullingMask >> sceneObject.Layer & 1) == 1);

    protected void Click(float x, float y)
    {
        Device.Input.Pointer = new(x, y);
        Frames();
        Device.Input.Press(Key.LeftButton);
        Frames();
        Device.Input.Release(Key.LeftButton);
        Frames(FadeFrames);
    }

    protected void Tap(Key key)
    {
        Device.Input.Press(key);
        Frames();
        Device.Input.Release(key);
        Frames(FadeFrames);
    }
}
