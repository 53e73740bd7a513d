/// <summary>
/// Shown instead of an empty window when something essential is missing. That may be anything, so this needs neither screens nor
/// scripts nor translated texts.
/// </summary>
public static class DamageNotice
{
    public const string ObjectName = "Damage notice";

    /// <param name="reason">For support staff.</param>
    public static void Show(string reason)
    {
        // What fails after the first is its consequence.
        if (SceneObject.Find(ObjectName) is not null)
            return;
        SceneObject root = UiRoot.Create(ObjectName, Layers.Find("UI Top"), depth: 100).Owner;
        root.Add<Panel>();
        // It covers what there is of the game, for eyes and hands.
        root.GetInChildren<Camera>()!.Clear = ClearMode.Color;
        var text = new SceneObject("text") { Layer = root.Layer };
        text.SetParent(root, keepWorldTransform: false);
        Label label = text.Add<Label>();
        (label.Width, label.Overflow, label.HasMarkup, label.FitsCollider) = (900, Overflow.GrowHeight, false, false);
        label.Text = $"Something of the game is missing or damaged.\n{FindRemedy()}\n\n{reason}";
        text.Add<BoxCollider>().Size = new(10_000, 10_000, 0);
    }

    /// <summary>Deletes downloaded content with which the client can't start: installing it again wouldn't touch that.</summary>
    /// <returns>What the player should do now.</returns>
    private static string FindRemedy()
    {
        if (AssetBundleManager.Instance is not { HasContent: true } downloads)
            return "Please install it again.";
        // The next start gets as far, too. What is missing may be on its way.
        if (downloads.HasChecked)
            return "Please start the game again. If that doesn't help, install it again.";
        return downloads.DropContent()
            ? "Its downloaded content has been deleted. Please start the game again."
            : $"Please delete the folder {AssetsUtility.GetCachePath()} and start the game again.";
    }
}
