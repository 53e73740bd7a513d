using Qorlith;

/// <summary>What a guide's steps do to the battle and its screen. Outside of a battle, nothing.</summary>
internal static class GuidedBattle
{
    public static void Pause() => SceneManager.instance.gOrvRoots?.GamePaused = true;

    public static void Resume() => SceneManager.instance.gOrvRoots?.GamePaused = false;

    /// <summary>Calls a function of the screen's script.</summary>
    public static void Tell(string function, params object?[] arguments) => SceneManager.BattleMenu?.CallFunc(function, arguments);

    /// <summary>The view of the unit that the level has marked for guides under a tag.</summary>
    public static QorUnit? FindTarget(string? tag) =>
        QorUnitMgr.Existing?.GetGuideTargetUnit(tag ?? "") is { IsDestroyed: false } unit ? unit : null;
}
