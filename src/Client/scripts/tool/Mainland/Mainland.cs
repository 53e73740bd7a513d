/// <summary>Moves the cells of a layout between stored sets of positions, and its camera between two.</summary>
public class Mainland : Component
{
    /// <summary>
    /// Both counts are fixed in code. A 17th cell in the scene would be neither loaded nor saved
    /// until CellCount grows, and the stored lists must then grow with it.
    /// </summary>
    private const int SetCount = 13;
    private const int CellCount = 16;

    /// <summary>
    /// Select builds a separate PositionList for each slot; with one shared object, saving a set
    /// would overwrite the others too.
    /// </summary>
    public PositionList[] positionList = [.. Enumerable.Range(0, SetCount).Select(static _ => new PositionList())];
    public Vector3 cameraLeftTop, cameraRightBottom;

    private SceneObject View => Owner.FindChild("Scene/Main Camera")!;

    public void Load(int index) => LoadPositionList(index);

    /// <summary>
    /// The index runs from 0 to 12 with the default array; one beyond the array throws before a
    /// cell has moved.
    /// </summary>
    public void LoadPositionList(int index)
    {
        for (int i = 0; i < CellCount; i++)
            Cell(i).LocalPosition = positionList[index].list[i];
    }

    public void SavePositionList(int index)
    {
        for (int i = 0; i < CellCount; i++)
            positionList[index].list[i] = Cell(i).LocalPosition;
    }

    public void LoadCameraLeftTop() => View.LocalPosition = cameraLeftTop;

    public void SaveCameraLeftTop() => cameraLeftTop = View.LocalPosition;

    public void LoadCameraRightBottom() => View.LocalPosition = cameraRightBottom;

    public void SaveCameraRightBottom() => cameraRightBottom = View.LocalPosition;

    /// <summary>
    /// Indices start at 0 but the objects' names at 1: i = 0 finds "Grid (1)" and i = 15 finds
    /// "Grid (16)".
    /// </summary>
    private SceneObject Cell(int i) => Owner.FindChild($"UI/Container/Grid ({i + 1})")!;

    [Serialized]
    public class PositionList
    {
        public Vector3[] list = new Vector3[CellCount];
    }
}
