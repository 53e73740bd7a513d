namespace Qorlith;

/// <summary>The templates of one batch, their meshes, and the material that all of them are drawn with.</summary>
[Serialized]
public sealed class SMSourceMgr
{
    /// <summary>Each carries an <see cref="SMCInfo"/>.</summary>
    public SceneObject?[] SMPerfabs = [];

    /// <summary>In the order of the templates.</summary>
    public Mesh?[] Meshs = [];

    public Material? Mat;

    private SMSource?[] sources = [];

    public SMSource this[int index] => sources[index] ?? LoadSource(index);

    /// <returns>False when a template has no mesh; the log says which.</returns>
    public bool Init()
    {
        sources = new SMSource[Meshs.Length];
        for (int i = 0; i < Math.Max(Meshs.Length, SMPerfabs.Length); i++)
        {
            if (Meshs.ElementAtOrDefault(i) == null)
            {
                Log.Error(FormattableString.Invariant($"Misss {i}  {Mat?.Name}"));
                Log.Error($"Misss {SMPerfabs.ElementAtOrDefault(i)?.Name}");
                return false;
            }
            LoadSource(i);
        }
        return true;
    }

    public SMSource LoadSource(int index) => sources[index] = new SMSource(Meshs[index]!);

    public void ClearSourceCache()
    {
        foreach (SMSource? source in sources)
            source?.ClearCache();
    }
}
