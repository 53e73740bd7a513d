using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>Runs a game in a window until the player or the game ends it.</summary>
public static class DesktopProgram
{
    /// <summary>The interval between input polls while waiting for the next frame.</summary>
    private const int PollMilliseconds = 4;

    /// <param name="title">Names the window and the folders with the player's data.</param>
    /// <param name="width">The window's initial width in pixels.</param>
    /// <param name="height">The window's initial height in pixels.</param>
    /// <param name="begin">Creates the first objects.</param>
    /// <param name="folders">Overrides the default folders.</param>
    public static void Run(string title, int width, int height, Action<DesktopDevice> begin, Folders? folders = null)
    {
        var device = new DesktopDevice(title, width, height);
        Game.Start(device, folders ?? new Folders(title));
        begin(device);
        bool isFocused = true;
        long last = Stopwatch.GetTimestamp(), due = 0;
        while (!Game.HasQuit)
        {
            due = WaitForNextFrame(device, due);
            if (DesktopDevice.IsMinimized)
                WaitInBackground(device);
            if (DesktopDevice.IsFocused != isFocused)
                Game.Focus(isFocused = !isFocused);
            if (device.WantsToClose)
                break;
            long now = Stopwatch.GetTimestamp();
            float seconds = (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            Game.Frame(seconds);
        }
        Game.Stop();
    }

    /// <summary>Waits until one frame interval after the last deadline, so the next frame makes up for any oversleep.</summary>
    private static long WaitForNextFrame(DesktopDevice device, long due)
    {
        long now = Stopwatch.GetTimestamp();
        due = Math.Max(due + Stopwatch.Frequency / Math.Max(1, Game.FrameRate), now);
        device.Poll();
        while ((now = Stopwatch.GetTimestamp()) < due)
        {
            double left = Stopwatch.GetElapsedTime(now, due).TotalMilliseconds;
            Thread.Sleep(Math.Min(PollMilliseconds, (int)Math.Ceiling(left)));
            device.Poll();
        }
        return due;
    }

    /// <summary>No frames run while the window is hidden; the next frame's delta time includes the pause.</summary>
    private static void WaitInBackground(DesktopDevice device)
    {
        Game.Pause(true);
        while (DesktopDevice.IsMinimized && !device.WantsToClose)
        {
            Thread.Sleep(50);
            device.Poll();
        }
        Game.Pause(false);
    }
}
