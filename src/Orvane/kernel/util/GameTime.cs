using System.Globalization;
using Engine;
using static System.FormattableString;

namespace Orvane;

#pragma warning disable RS0030 // This is the client's clock, which the ban keeps out of battles.

/// <summary>
/// The game's clocks: the frame's time with its speeds, and the server's time, which the scripts set. Also formats
/// times for screens.
/// </summary>
public static class GameTime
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
            // The clock first: a factor that it refuses must not be kept.
            Clock.TimeScale = value * mTimeScale;
            mGameSpeed = value;
        }
    }

    /// <summary>Slows the game down for effect, or stops it.</summary>
    public static float timeScale
    {
        get => mTimeScale;
        set
        {
            Clock.TimeScale = mGameSpeed * value;
            mTimeScale = value;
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

    /// <summary>The server's time now, or the device's as long as no server has sent its own.</summary>
    public static long GetSecTime() => DeviceClock.GetUtcNow().ToUnixTimeSeconds() - deltaSecFromServerTime;

    /// <inheritdoc cref="GetSecTime"/>
    public static long GetMilSecTime() =>
        DeviceClock.GetUtcNow().ToUnixTimeMilliseconds() - deltaSecFromServerTime * 1000;

    public static long GetEscapedTime(long oldTime_MilSec) => GetMilSecTime() - oldTime_MilSec;
    public static int GetEscapedTimeSec(long oldTime_MilSec) => (int)(GetEscapedTime(oldTime_MilSec) / 1000);
    public static long SecondToMilSec(int _sec) => _sec * 1000L;

    /// <summary>Nanoseconds since the start, to about seven digits. A stopwatch: it runs on within a frame.</summary>
    public static long NANOSECOND_GetTimeSinceStart() => (long)((float)Clock.RunningSeconds * 1_000_000_000);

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

    /// <summary>The device's clock, as 09:05:00.</summary>
    public static string CurrentTime_Client() => Written(DeviceClock.GetLocalNow(), "HH:mm:ss");

    /// <summary>Minutes and seconds to the millisecond, as 1m 5.020s. A missing part leaves its blank.</summary>
    public static string MilSecToString(long _milSec)
    {
        int seconds = (int)(_milSec / 1000);
        long rest = _milSec % 1000;
        string minutes = seconds >= 60 ? Invariant($"{seconds / 60}m") : " ";
        return seconds % 60 == 0 && rest == 0 ? minutes : Invariant($"{minutes} {seconds % 60}.{rest:000}s");
    }

    /// <summary>The largest unit and the one below it, as 1d  3h; nothing for a time that is over.</summary>
    public static string SecondToString(int second)
    {
        int hours = second % DaySeconds / 3600, minutes = second % 3600 / 60, seconds = second % 60;
        return second switch
        {
            < 0 => "",
            0 => "0s",
            >= DaySeconds => Invariant($"{second / DaySeconds}d") + SmallerUnit(hours, 'h'),
            >= 3600 => Invariant($"{hours,2}h") + SmallerUnit(minutes, 'm'),
            >= 60 => Invariant($"{minutes,2}m") + SmallerUnit(seconds, 's'),
            _ => Invariant($"{seconds,2}s"),
        };
    }

    /// <summary>A countdown, as 04:05, or 100:04:05 with hours.</summary>
    public static string SecondToString2(int second)
    {
        string hours = second >= 3600 ? Invariant($"{second / 3600:00}:") : "";
        return hours + Invariant($"{second % 3600 / 60:00}:{second % 60:00}");
    }

    /// <summary>A countdown with days, as 1d  03:04:05. It stops at 0.</summary>
    public static string SecondToString3(int second)
    {
        int left = Math.Max(second, 0), rest = left % DaySeconds;
        string days = left >= DaySeconds ? Invariant($"{left / DaySeconds}d  ") : "";
        return days + Invariant($"{rest / 3600:00}:{rest % 3600 / 60:00}:{rest % 60:00}");
    }

    /// <summary>The day in UTC, written as the device's language and region do.</summary>
    public static string SecondToDate(long second, bool bLongDate) =>
        DateTimeOffset.FromUnixTimeSeconds(second).ToString(bLongDate ? "D" : "d", CultureInfo.CurrentCulture);

    /// <summary>Day and time in the device's time zone.</summary>
    public static string SecondToStringYMDLocal(uint second) => Written(Local(second), "yyyy/MM/dd HH:mm");

    /// <summary>The time in the device's time zone.</summary>
    public static string SecondToStringHHMM(int second) => Written(Local(second), "HH:mm");

    /// <summary>
    /// The time in UTC, in a pattern of the caller's. The flag converts nothing: it only marks the time as local, for
    /// patterns that show the zone.
    /// </summary>
    public static string SecondToStringFormat(int _second, string _format, bool _toLocal)
    {
        DateTime utc = DateTimeOffset.FromUnixTimeSeconds(_second).UtcDateTime;
        DateTime marked = DateTime.SpecifyKind(utc, _toLocal ? DateTimeKind.Local : DateTimeKind.Utc);
        return marked.ToString(_format, CultureInfo.InvariantCulture);
    }

    private static string SmallerUnit(int count, char unit) => count == 0 ? "" : Invariant($" {count,2}{unit}");

    private static DateTimeOffset Local(long second) =>
        TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(second), DeviceClock.LocalTimeZone);

    private static string Written(DateTimeOffset moment, string pattern) =>
        moment.ToString(pattern, CultureInfo.InvariantCulture);
}
