using Engine;

namespace Orvane;

/// <summary>
/// The game's clocks: the frame's time with its speeds, and the server's time, which the scripts set. This file reads
/// them, the other turns times into texts.
/// </summary>
public static partial class GameTime
{
    public const int DaySeconds = 86_400;

    public static bool sUseServerTime;

    private static float mGameSpeed = 1;
    private static float mTimeScale = 1;
    private static int serverTime;
    private static int serverDayStartTime;

    /// <summary>How far the device's clock is ahead of the server's.</summary>
    private static long deltaSecFromServerTime;

    /// <summary>The device's own clock and time zone.</summary>
    public static TimeProvider DeviceClock { get; set; } = TimeProvider.System;

    /// <summary>Speeds the game up, on top of <see cref="timeScale"/>.</summary>
    public static float gameSpeed
    {
        get => mGameSpeed;
        set
        {
            mGameSpeed = value;
            Clock.TimeScale = mGameSpeed * mTimeScale;
        }
    }

    /// <summary>Slows the game down for effect, or stops it.</summary>
    public static float timeScale
    {
        get => mTimeScale;
        set
        {
            mTimeScale = value;
            Clock.TimeScale = mGameSpeed * mTimeScale;
        }
    }

    public static float time => Clock.Seconds;
    public static float deltaTime => Clock.Delta;
    public static float realTime => Clock.RealSeconds;

    /// <summary>The frame's real seconds times the game's speed: slow motion and pause don't count.</summary>
    public static float realDeltaTime => Clock.RealDelta * mGameSpeed;

    public static float realDeltaTimeWithoutSpeedUp => Clock.RealDelta;

    /// <summary>From now on the server's time goes on with the device's clock.</summary>
    public static void SetServerTime(int _sec)
    {
        serverTime = _sec;
        deltaSecFromServerTime = DeviceClock.GetUtcNow().ToUnixTimeSeconds() - _sec;
        sUseServerTime = true;
    }

    /// <summary>The server's time as it was last set; <see cref="GetSecTime"/> is the running one.</summary>
    public static int GetServerTimeSec() => serverTime;

    public static void SetServerDayStartTime(int _sec) => serverDayStartTime = _sec;
    public static int GetServerDayStartTime() => serverDayStartTime;
    public static long GetServerDayStartTimeMilSec() => SecondToMilSec(serverDayStartTime);

    /// <summary>The server's time now, or the device's as long as no server has told its own.</summary>
    public static long GetSecTime() => DeviceClock.GetUtcNow().ToUnixTimeSeconds() - deltaSecFromServerTime;

    /// <inheritdoc cref="GetSecTime"/>
    public static long GetMilSecTime() =>
        DeviceClock.GetUtcNow().ToUnixTimeMilliseconds() - deltaSecFromServerTime * 1000;

    public static long GetEscapedTime(long oldTime_MilSec) => GetMilSecTime() - oldTime_MilSec;
    public static int GetEscapedTimeSec(long oldTime_MilSec) => (int)(GetEscapedTime(oldTime_MilSec) / 1000);
    public static long SecondToMilSec(int _sec) => _sec * 1000L;

    /// <summary>Nanoseconds since the start, to about seven digits. Out of range it is the smallest value.</summary>
    public static long NANOSECOND_GetTimeSinceStart()
    {
        float nanoseconds = Clock.RealSeconds * 1_000_000_000;
        return nanoseconds < long.MaxValue ? (long)nanoseconds : long.MinValue;
    }

    public static long NANOSECOND_GetEscapeTime(long oldTime) => NANOSECOND_GetTimeSinceStart() - oldTime;

    public static int NowHour() => DeviceClock.GetLocalNow().Hour;
    public static int NowMinuts() => DeviceClock.GetLocalNow().Minute;
    public static int NowSecond() => DeviceClock.GetLocalNow().Second;

    /// <summary>Seconds since midnight, by the device's clock.</summary>
    public static int DaySecond()
    {
        DateTimeOffset now = DeviceClock.GetLocalNow();
        return now.Hour * 3600 + now.Minute * 60 + now.Second;
    }
}
