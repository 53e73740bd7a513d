namespace Qorlith;

/// <summary>What the server has sent about each tile of the world: its territory, what is built on it, and its effects.</summary>
public class LogicBlockWorldMap(int width, int height)
{
    /// <summary>A neighbour of another territory, or beyond the world's edge.</summary>
    public const int NoNeighbor = -1;

    /// <summary>Where writers claim the stacks that they hand to <see cref="SetEffect"/>.</summary>
    public readonly FastPool<FastStack<int>> mEffectPool = new();

    private static readonly Vec2Int[] neighborSteps =
        [new(-1, 0), new(1, 0), new(0, 1), new(0, -1), new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];

    private readonly FastStack<int>?[] mEffects = new FastStack<int>?[width * height];
    private readonly Color[] mTerrotoryColors = [Color.Black];
    private int[] mTerritorys = new int[width * height];
    private int[] mBuilds = new int[width * height];

    public int Width => width;
    public int Height => height;
    public int Count => width * height;

    /// <summary>The index of any tile, wrapped into the world.</summary>
    public int IndexOf(int x, int y) => TileMath.Index(x, y, width, height);

    public int GetTerritory(int index) => mTerritorys[index];
    public int GetTerritory(Vec2Int tile) => mTerritorys[IndexOf(tile.x, tile.y)];
    public void SetTerritory(int index, int code) => mTerritorys[index] = code;
    public void SetTerritory(Vec2Int tile, int code) => mTerritorys[IndexOf(tile.x, tile.y)] = code;
    public void ClearTerritory() => Array.Clear(mTerritorys);

    public int GetBuild(int index) => mBuilds[index];
    public int GetBuild(Vec2Int tile) => mBuilds[IndexOf(tile.x, tile.y)];
    public void SetBuild(int index, int code) => mBuilds[index] = code;
    public void SetBuild(Vec2Int tile, int code) => mBuilds[IndexOf(tile.x, tile.y)] = code;
    public void ClearBuild() => Array.Clear(mBuilds);

    public FastStack<int>? GetEffect(int index) => mEffects[index];
    public void SetEffect(int index, FastStack<int>? effects) => mEffects[index] = effects;

    public void ClearEffect()
    {
        Array.Clear(mEffects);
        mEffectPool.FastClear();
    }

    public Color GetTerColor(int i) => mTerrotoryColors[TileMath.Mod(i - 1, mTerrotoryColors.Length)];

    /// <summary>Finds which of a tile's eight neighbours share its territory.</summary>
    /// <param name="tIndexs">
    /// Gets the territory code, then the index or <see cref="NoNeighbor"/> of each neighbour: left, right, above, below, upper
    /// left, upper right, lower left, lower right. Without a territory only the code is written.
    /// </param>
    /// <param name="neighbor_pos">Gets the neighbours' tiles.</param>
    public void GetTerrintoryAndNeighbors(Vec2Int world_l_pos, Span<int> tIndexs, Span<Vec2Int> neighbor_pos)
    {
        if (tIndexs.Length != neighborSteps.Length + 1 || neighbor_pos.Length != neighborSteps.Length)
            return;
        int x = TileMath.Mod(world_l_pos.x, width), y = TileMath.Mod(world_l_pos.y, height);
        int index = IndexOf(x, y);
        int code = tIndexs[0] = mTerritorys[index];
        if (code == 0)
            return;
        for (int i = 0; i < neighborSteps.Length; i++)
        {
            Vec2Int step = neighborSteps[i];
            int neighbor = index - step.x * height + step.y;
            tIndexs[i + 1] = neighbor >= 0 && neighbor < Count && mTerritorys[neighbor] == code ? neighbor : NoNeighbor;
            neighbor_pos[i] = new(x + step.x, y + step.y);
        }
    }

    /// <summary>The map can't be used afterwards.</summary>
    public void Destroy()
    {
        mTerritorys = [];
        mBuilds = [];
    }
}
