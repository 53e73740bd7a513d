using System.Reflection;

namespace Client.Tests;

/// <summary>The whole client without a window, over the sample content, and a player's hands.</summary>
public abstract class WholeClientTest : GameTest
{
    /// <summary>Far more than the start takes.</summary>
    private const int MostFrames = 300;

    protected static SceneObject? City => Game.Stage.FindComponent<MainCity>()?.Owner;

    /// <summary>Starts the client as a new process would, which remembers nothing but what lies on the disk.</summary>
    protected void StartClient()
    {
        ForgetInstances();
        Startup.Begin();
        FramesUntil(static () => City is not null);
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

    private static void ForgetInstances()
    {
        foreach (Type type in typeof(Main).Assembly.GetTypes().Where(static type => !type.ContainsGenericParameters))
        {
            foreach (FieldInfo field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            {
                if (field.FieldType == type && field is { IsInitOnly: false, IsLiteral: false })
                    field.SetValue(null, null);
            }
        }
        ResourceLibrary.ClearCacheUIPrefab(null);
    }
}
