namespace Qorlith;

/// <summary>Looping effects that show a tile's state, such as a shield or a fire. Instances are pooled by effect id.</summary>
public sealed class WorldMapBuildEffect : Component
{
    private const float Height = 0.5f;

    /// <summary>The templates, by effect id.</summary>
    public SceneObject?[]? Objects;

    public World world = null!;

    private readonly Dictionary<int, FastStack<BuildEffectCache>> shownByTile = [];
    private readonly FastPool<FastStack<BuildEffectCache>> lists = new();
    private readonly List<BuildEffectCache> unclaimed = [];
    private FastPool<BuildEffectCache>?[]? pools;

    public void Init()
    {
        if (Objects is not null)
            pools = new FastPool<BuildEffectCache>[Objects.Length];
    }

    /// <summary>What is shown on the tile of this index, or null.</summary>
    public FastStack<BuildEffectCache>? GetEffectList(int index) => shownByTile.GetValueOrDefault(index);

    /// <summary>Adds one effect to a tile.</summary>
    public void ShowEffect(int x, int y, int id, int lindex)
    {
        if (pools is not null)
            Show(Claim(id), TileCenter(x, y), ListOf(lindex));
    }

    /// <summary>Makes a tile show exactly these effects. Those that it shows already play on.</summary>
    public void ShowEffect(int x, int y, int lindex, FastStack<int> ids)
    {
        if (pools is null)
            return;
        FastStack<BuildEffectCache> shown = ListOf(lindex);
        unclaimed.AddRange(shown.innerArray.AsSpan(0, shown.Count));
        shown.FastClear();
        // Kept effects are placed too: after a jump across the seam the same tile lies elsewhere.
        Vector3 position = TileCenter(x, y);
        foreach (int id in ids.innerArray.AsSpan(0, ids.Count))
            Show(TakeUnclaimed(id) ?? Claim(id), position, shown);
        foreach (BuildEffectCache effect in unclaimed)
            Release(effect);
        unclaimed.Clear();
    }

    public void HideEffect(int index)
    {
        if (!shownByTile.Remove(index, out FastStack<BuildEffectCache>? shown))
            return;
        for (int i = 0; i < shown.Count; i++)
            Release(shown.innerArray[i]);
        lists.Release(shown);
    }

    /// <summary>Hides the effects of all tiles outside a rectangle, which may reach across the seam.</summary>
    public void ClearView(QuadRect view)
    {
        if (pools is null)
            return;
        int size = world.WorldInfo.LogicServerSizeX, minX = (int)MathF.Ceiling(view.MinX), minY = (int)MathF.Ceiling(view.MinY);
        foreach (int index in shownByTile.Keys)
        {
            int x = minX + TileMath.Mod(size - 1 - index / size - minX, size), y = minY + TileMath.Mod(index % size - minY, size);
            if (!WorldData.RectContains(view, x, y))
                HideEffect(index);
        }
    }

    private static void Show(BuildEffectCache? effect, Vector3 position, FastStack<BuildEffectCache> shown)
    {
        if (effect is null)
            return;
        effect.Show(position);
        shown.Add(effect);
    }

    private FastStack<BuildEffectCache> ListOf(int index) => GetEffectList(index) ?? (shownByTile[index] = lists.Claim());

    private BuildEffectCache? TakeUnclaimed(int id)
    {
        for (int i = 0; i < unclaimed.Count; i++)
        {
            BuildEffectCache effect = unclaimed[i];
            if (effect.id != id)
                continue;
            unclaimed.RemoveAt(i);
            return effect;
        }
        return null;
    }

    private BuildEffectCache? Claim(int id)
    {
        if ((uint)id >= (uint)Objects!.Length || Objects[id] is not { } template)
        {
            MapLog.Skipped($"The tile effect {id}, which has no template,");
            return null;
        }
        BuildEffectCache effect = (pools![id] ??= new()).Claim();
        effect.id = id;
        effect.Go ??= template.Instantiate(Owner);
        return effect;
    }

    private void Release(BuildEffectCache effect)
    {
        effect.Hide();
        pools![effect.id]!.Release(effect);
    }

    private Vector3 TileCenter(int x, int y)
    {
        var position = new Vector3(0, Height, 0);
        world.WorldInfo.LBlockMap.WLogicPos2WorldPos(ref position, x, y, world.WorldInfo);
        return position;
    }
}
