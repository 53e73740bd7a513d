/*
 * Tests GameTime's text formats, server time, speed factors and stopwatch. The constructor puts a
 * hand-set Device clock into GameTime and resets Clock, and Dispose undoes both, so each test
 * starts from the same static state. Tests move time by changing the device's milliseconds or by
 * advancing Clock; the stopwatch test alone waits in real time.
 */
using System.Globalization;
using Engine;

namespace Orvane.Tests.Kernel;

[Collection(nameof(SharedState))]
public sealed class GameTimeTests : IDisposable
{
    private readonly Device device = new();

    public GameTimeTests()
    {
        GameTime.DeviceClock = device;
        Clock.Reset();
    }

    /// <summary>
    /// The device's zone is 2.5 hours ahead of UTC: second 3,600 is 01:00 UTC and reads 03:30, and
    /// 1,000,000,000 is 01:46:40 UTC and reads 04:16. The format with true as its last argument
    /// stays in UTC. Larger units drop the small ones: 3,605 gives " 1h" without its 5 seconds.
    /// </summary>
    public static TheoryData<Func<int, string>, int, string> Texts => new()
    {
        { s => GameTime.MilSecToString(s), 0, " " },
        { s => GameTime.MilSecToString(s), 60_000, "1m" },
        { s => GameTime.MilSecToString(s), 61_500, "1m 1.500s" },
        { s => GameTime.MilSecToString(s), 1_500, "  1.500s" },
        { s => GameTime.MilSecToString(s), 61_005, "1m 1.005s" },
        { GameTime.SecondToString, -1, "" },
        { GameTime.SecondToString, 0, "0s" },
        { GameTime.SecondToString, 45, "45s" },
        { GameTime.SecondToString, 65, " 1m  5s" },
        { GameTime.SecondToString, 3_605, " 1h" },
        { GameTime.SecondToString, 3_725, " 1h  2m" },
        { GameTime.SecondToString, 90_061, "1d  1h" },
        { GameTime.SecondToString, 86_400, "1d" },
        { GameTime.SecondToString2, 59, "00:59" },
        { GameTime.SecondToString2, 3_600, "01:00:00" },
        { GameTime.SecondToString2, 360_000, "100:00:00" },
        { GameTime.SecondToString3, 59, "00:00:59" },
        { GameTime.SecondToString3, 90_061, "1d  01:01:01" },
        { GameTime.SecondToString3, -5, "00:00:00" },
        { GameTime.SecondToStringHHMM, 3_600, "03:30" },
        { s => GameTime.SecondToStringYMDLocal((uint)s), 1_000_000_000, "2001/09/09 04:16" },
        { s => GameTime.SecondToStringFormat(s, "yyyy-MM-dd HH:mm:ss", true), 1_000_000_000, "2001-09-09 01:46:40" },
        { s => GameTime.SecondToDate(s, false), 1_000_000_000, "09.09.2001" },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void TimesReadAlikeEverywhereButDatesFollowTheDevice(Func<int, string> write, int time, string expected)
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        // Not every machine knows a culture by its name.
        var german = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (german.NumberFormat.NumberDecimalSeparator, german.DateTimeFormat.ShortDatePattern) = (",", "dd.MM.yyyy");
        // With a comma as decimal separator, "1.500s" shows that durations ignore the culture,
        // while "09.09.2001" shows that SecondToDate takes its date pattern from it.
        CultureInfo.CurrentCulture = german;
        try
        {
            Assert.Equal(expected, write(time));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void TheServersTimeGoesOnWithTheDevicesClock()
    {
        // The device is 100 whole seconds ahead of the server and 700 ms into its second. Setting
        // the server's time shifts by whole seconds, so the 700 ms remain: one second later the
        // result is 1,000,000,001,700.
        device.Milliseconds = 1_000_000_100_700;
        GameTime.SetServerTime(1_000_000_000);
        device.Milliseconds += 1_000;

        Assert.Equal(1_000_000_001, GameTime.GetSecTime());
        Assert.Equal(1_000_000_001_700, GameTime.GetMilSecTime());
        // This one stays at the value last set and does not move with the device.
        Assert.Equal(1_000_000_000, GameTime.GetServerTimeSec());
        // 1,999 ms have passed, and the part of a second is cut off, not rounded.
        Assert.Equal(1, GameTime.GetEscapedTimeSec(1_000_000_001_700 - 1_999));
    }

    [Fact]
    public void SpeedAndSlowMotionMultiply()
    {
        GameTime.timeScale = 0.5f;
        GameTime.gameSpeed = 4;
        // A step of 0.25 becomes 0.25 * 0.5 * 4 = 0.5 with both factors, 1 with the game speed
        // alone and 0.25 with neither.
        Clock.Advance(0.25f);

        Assert.Equal(0.5f, GameTime.deltaTime);
        Assert.Equal(1, GameTime.realDeltaTime);
        Assert.Equal(0.25f, GameTime.realDeltaTimeWithoutSpeedUp);
    }

    [Fact]
    public void AFactorThatTheClockRefusesIsNotKept()
    {
        // Had -1 been kept, the next assignment would multiply it into the clock's scale; a kept
        // NaN would spoil the one after. The end value is 2 * 0.25 = 0.5.
        Assert.Throws<ArgumentOutOfRangeException>(() => GameTime.timeScale = -1);
        GameTime.gameSpeed = 2;
        Assert.Throws<ArgumentOutOfRangeException>(() => GameTime.gameSpeed = float.NaN);
        GameTime.timeScale = 0.25f;

        Assert.Equal(0.5f, Clock.TimeScale);
    }

    [Fact]
    public void TheStopwatchRunsWithinAFrame()
    {
        long start = GameTime.NANOSECOND_GetTimeSinceStart();
        Thread.Sleep(5);

        // Nanoseconds: at least 4 ms for a sleep of 5, with a very wide upper bound for slow
        // machines.
        Assert.InRange(GameTime.NANOSECOND_GetEscapeTime(start), 4_000_000, 600_000_000_000);
    }

    public void Dispose()
    {
        // Has to come before DeviceClock is replaced: giving the server the fake device's own
        // second takes the shift back to zero.
        GameTime.SetServerTime((int)device.GetUtcNow().ToUnixTimeSeconds());
        (GameTime.gameSpeed, GameTime.timeScale, GameTime.DeviceClock) = (1, 1, TimeProvider.System);
        Clock.Reset();
    }

    private sealed class Device : TimeProvider
    {
        public long Milliseconds;

        public override TimeZoneInfo LocalTimeZone { get; } =
            TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(2.5), "test", "test");

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeMilliseconds(Milliseconds);
    }
}
