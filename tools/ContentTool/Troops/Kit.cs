namespace ContentTool.Troops;

/// <summary>What a soldier carries; it gives him his outline.</summary>
public enum Kit
{
    Rifle,
    Sniper,
    Launcher,
    Medic,
    Flamethrower,
    Paratrooper,
    Engineer,
}
