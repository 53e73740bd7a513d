/// <summary>What developers call from the console.</summary>
public partial class Main
{
    private const int RestartButtonWidth = 100;

    private SceneObject? restartButton;

    public void ToggleEnableNetworkLog() => NetworkManager.instance.enableLog = !NetworkManager.instance.enableLog;

    public void ResetNetworkLog() => NetworkManager.instance.ResetLog();

    public void SetNetworkDelay(float delay) => NetworkManager.instance.analogDelay = delay;

    /// <summary>Scripts may call it; on a desktop there is nothing to do.</summary>
    public void ToggleShowNetworkLog()
    {
    }

    /// <summary>Shows a button that starts the client again.</summary>
    public void DrawRestartButton()
    {
        if (restartButton != null || GUIMgr.Instance.UITopRoot is not { } root)
            return;
        restartButton = new SceneObject("clear all") { Layer = root.Layer };
        restartButton.SetParent(root, keepWorldTransform: false);
        restartButton.Add<Panel>().Depth = short.MaxValue;
        Label label = restartButton.Add<Label>();
        (label.Text, label.Width) = (restartButton.Name, RestartButtonWidth);
        restartButton.Add<BoxCollider>();
        label.RefitCollider();
        UiEventHandler.Add(restartButton.Add<Button>().Clicked, static () =>
        {
            NetworkManager.instance.Close();
            StartAgain();
        });
    }
}
