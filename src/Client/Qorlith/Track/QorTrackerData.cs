namespace Qorlith;

/// <summary>Describes one kind of ambient mover to the <see cref="QorTrackPathManager"/> above it.</summary>
public class QorTrackerData : Component
{
    public QorTrackerInfo Info = new();
}
