namespace Qorlith;

/// <summary>Holds the grid of the armies' battlefield while that is edited.</summary>
public class QorSLGPVPMap : GridHolder
{
    public void EditorInitMap() => BuildMap();
}
