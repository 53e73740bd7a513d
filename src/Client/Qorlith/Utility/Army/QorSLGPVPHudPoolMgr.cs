namespace Qorlith;

/// <summary>The health bars of phalanxes, red for attackers and blue for defenders, kept from one attack to the next.</summary>
public class QorSLGPVPHudPoolMgr
{
    public static string HudPath = "UnitHud";

    /// <summary>How far above its point a label stands.</summary>
    public static float hudPosHeight = 2;

    public static int hudWidth = 120, hudHeight = 8;

    /// <summary>The rings under an attack's source, target and assist.</summary>
    public static string[] EffectPath = ["PVPRed", "PVPBlue", "PVPYellow"];

    private readonly Queue<UnitHud> mRedHudList = [], mBlueHudList = [];

    /// <returns>Null when the template is missing.</returns>
    public UnitHud? CreateHud(bool red)
    {
        if (Idle(red).TryDequeue(out UnitHud? hud) && hud != null)
            return hud;
        string template = red ? HudPath + "Red" : HudPath;
        if (ResourceLibrary.instance.GetUnitHudInstanceFromPool(template) is not { } widget)
            return null;
        widget.Name = $"{widget.Name}_{template}";
        hud = widget.Get<UnitHud>() ?? widget.Add<UnitHud>();
        hud.SetSize(hudWidth, hudHeight);
        return hud;
    }

    /// <summary>Shows a label on the battle's screen, above a point of the field.</summary>
    public UnitHud? CreateHud(Vector3 pos, float hp, bool red)
    {
        if (CreateHud(red) is not { } hud)
            return null;
        hud.ResetAnim();
        hud.Owner.Active = true;
        GUIMgr.Instance.FindMenu(GameStateSLGBattle.Menu)?.CallFunc("AddHud", hud.Owner);
        hud.SetTarget(Camera.Main, pos + Vector3.Up * hudPosHeight);
        hud.AlwaysShow = true;
        hud.Show();
        hud.InitHp(hp);
        return hud;
    }

    public void RecoverHud(bool red, UnitHud? hud)
    {
        if (hud == null)
            return;
        hud.Hide(true);
        hud.Owner.SetParent(null, keepWorldTransform: false);
        Idle(red).Enqueue(hud);
    }

    public void Clear()
    {
        while (mRedHudList.TryDequeue(out UnitHud? hud) || mBlueHudList.TryDequeue(out hud))
            hud.Owner.Destroy();
    }

    private Queue<UnitHud> Idle(bool red) => red ? mRedHudList : mBlueHudList;
}
