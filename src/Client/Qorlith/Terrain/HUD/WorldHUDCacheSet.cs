namespace Qorlith;

/// <summary>The labels of tiles that share a place in the cache, most recently used first. At most that one is shown.</summary>
/// <param name="associativity">How many labels it holds.</param>
/// <param name="gc">Takes the labels that it evicts.</param>
public class WorldHUDCacheSet(int associativity, Stack<WorldHUD> gc)
{
    private WorldHUDCacheBlock? head;

    public int associativity { get; } = associativity;

    public Stack<WorldHUD> gc { get; } = gc;

    public int count { get; set; }

    public WorldHUDCacheBlock? lruBlock { get; set; }

    /// <summary>Setting it moves a block to the front.</summary>
    public WorldHUDCacheBlock? mruBlock
    {
        get => head;
        set
        {
            if (value is null || value == head)
                return;
            if (value == lruBlock)
                lruBlock = value.prev;
            value.prev?.next = value.next;
            value.next?.prev = value.prev;
            value.next = head;
            value.prev = null;
            head?.prev = value;
            head = value;
        }
    }

    public void Push(WorldHUD hud)
    {
        mruBlock = count == associativity ? Evict(hud) : Grow(hud);
        lruBlock ??= head;
        ShowOnly(head);
    }

    /// <summary>Finds a label and makes it the only one shown; on a miss, none is shown.</summary>
    public WorldHUD? Query(int id)
    {
        WorldHUDCacheBlock? found = head;
        while (found is not null && found.hud.id != id)
            found = found.next;
        mruBlock = found;
        ShowOnly(found);
        return found?.hud;
    }

    private WorldHUDCacheBlock Grow(WorldHUD hud)
    {
        count++;
        return new(hud);
    }

    private WorldHUDCacheBlock Evict(WorldHUD replacement)
    {
        WorldHUDCacheBlock block = lruBlock!;
        block.hud.Hide();
        gc.Push(block.hud);
        block.hud = replacement;
        return block;
    }

    private void ShowOnly(WorldHUDCacheBlock? shown)
    {
        for (WorldHUDCacheBlock? block = head; block is not null; block = block.next)
        {
            if (block == shown)
                block.hud.Show();
            else
                block.hud.Hide();
        }
    }
}
