using System.Globalization;
using static System.FormattableString;

namespace Orvane;

public static partial class GameTime
{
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
