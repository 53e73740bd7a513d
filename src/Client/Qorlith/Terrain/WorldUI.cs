/*
 * Each click handler flips its flag, passes the new state on where the shaders or the world need
 * it, and ends in UpdateBtns, which redraws the buttons from the flags. Block debugging excludes
 * the other block modes: their handlers leave it before they flip their own flag, and entering or
 * leaving it by its own button clears theirs. OnStart has to run before a click can reach the open
 * map's world, unless one was set beforehand.
 */
namespace Qorlith;

/// <summary>A developers' panel over the map. Its buttons switch keywords of the terrain's shaders, and show their state.</summary>
public class WorldUI : Component
{
    private static readonly string[] detailKeywords = ["_DETal8", "_DETal4", "_DETal2"];

    public Label? Tips;

    /// <summary>Eight, in the order of <see cref="UpdateBtns"/>.</summary>
    public Button?[] Btns = [];

    /// <summary>The open map's, unless it is set.</summary>
    public World? world;

    /// <summary>Shown while there is no tip.</summary>
    public string defualt = "无";

    public bool DeleteSpriteTag, OpenBlockRect, Occupy, DebugBlock, EnableLine;
    public bool EnableDetal8 = true, EnableWaterRefl = true, EnableWaterSpec = true;

    /// <summary>
    /// Index into detailKeywords of the step that the next click enables, from 0 to 2.
    /// </summary>
    private int mDetal;

    public void OnClick_DeleteSpriteTag()
    {
        LeaveBlockDebugging();
        DeleteSpriteTag = !DeleteSpriteTag;
        UpdateBtns();
    }

    public void OnClick_OpenBlockRect()
    {
        LeaveBlockDebugging();
        OpenBlockRect = !OpenBlockRect;
        // Shares its keyword pair with block debugging, so this comes after leaving that mode and
        // the border follows this flag alone.
        Switch("_BORDER", OpenBlockRect);
        UpdateBtns();
    }

    public void OnClick_Occupy()
    {
        LeaveBlockDebugging();
        Occupy = !Occupy;
        UpdateBtns();
    }

    public void OnClick_DebugBlock()
    {
        SetDebugBlock(!DebugBlock);
        Switch("_BORDER", DebugBlock);
        DeleteSpriteTag = OpenBlockRect = Occupy = EnableLine = false;
        UpdateBtns();
    }

    public void OnClick_Detal()
    {
        EnableLine = false;
        // Turns one step on and the other two off. The first click enables _DETal8 and moves
        // mDetal to 1; the fourth wraps round to _DETal8 again.
        for (int step = 0; step < detailKeywords.Length; step++)
            Uniforms.Global.Set(detailKeywords[step], step == mDetal);
        mDetal = (mDetal + 1) % detailKeywords.Length;
        UpdateBtns();
    }

    public void OnClick_WaterRefl()
    {
        (EnableLine, EnableWaterRefl) = (false, !EnableWaterRefl);
        Switch("WATER_REFL", EnableWaterRefl);
        UpdateBtns();
    }

    public void OnClick_WaterSpec()
    {
        (EnableLine, EnableWaterSpec) = (false, !EnableWaterSpec);
        Switch("WATER_SPEC", EnableWaterSpec);
        UpdateBtns();
    }

    public void OnClick_Line()
    {
        EnableLine = !EnableLine;
        UpdateBtns();
    }

    public void SetTips(string? tips) => Tips?.Text = string.IsNullOrEmpty(tips) ? defualt : tips;

    public void UpdateBtns()
    {
        // Paired with Btns by position, so a new flag needs the same place in both. Zip ends at
        // the shorter list, and an empty Btns draws nothing.
        bool[] states = [DeleteSpriteTag, OpenBlockRect, Occupy, DebugBlock, EnableDetal8, EnableWaterRefl, EnableWaterSpec, EnableLine];
        foreach ((Button? button, bool isOn) in Btns.Zip(states))
        {
            if (button == null)
                continue;
            button.NormalSprite = isOn ? "btn_1" : "btn_2";
            button.Get<Sprite>()?.SpriteName = button.NormalSprite;
        }
    }

    protected override void OnStart()
    {
        world ??= WorldMapMgr.instance?.world;
        SetTips(null);
        UpdateBtns();
    }

    /// <summary>Of a pair of keywords, enables one and disables the other.</summary>
    private static void Switch(string keyword, bool isOn)
    {
        Uniforms.Global.Set(keyword + "_ON", isOn);
        Uniforms.Global.Set(keyword + "_OFF", !isOn);
    }

    private void LeaveBlockDebugging()
    {
        EnableLine = false;
        SetDebugBlock(false);
    }

    /// <summary>
    /// Keeps the flag and the world's debug mode in step; without a world only the flag changes.
    /// </summary>
    private void SetDebugBlock(bool isOn)
    {
        DebugBlock = isOn;
        world?.WorldInfo.isDebugMode = isOn;
    }
}
