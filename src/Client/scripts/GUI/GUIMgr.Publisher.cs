/// <summary>What scripts want from the publisher's services.</summary>
public partial class GUIMgr
{
    /// <summary>
    /// Forwarded, like the calls below, to the BrennkitManager instance, which must exist by then.
    /// </summary>
    public string GetDeviceName() => BrennkitManager.instance.GetDeviceName();

    public string GetSystemInfo() => BrennkitManager.instance.GetSystemInfo();

    /// <summary>
    /// Scripts get a bare number, so renumbering the platforms would change what they see.
    /// </summary>
    public int GetPlatformType() => (int)BrennkitManager.instance.platform;

    public void SubmitRoleInfo(string roleName, string level, bool full) => BrennkitManager.instance.SubmitRoleInfo(roleName, level, full);

    /// <summary>
    /// Nothing is returned here: the publisher's response to a share is raised through
    /// onSocialCallback.
    /// </summary>
    public void SendMessageToSocial(int type, int scene, string title, string desc, string imgPath, string shareUrl) =>
        BrennkitManager.instance.SendMessageToSocial(type, scene, title, desc, imgPath, shareUrl);

    public void SendDataReport(string[] args) => BrennkitManager.instance.SendDataReport(args);

    public void Exit() => BrennkitManager.instance.Exit();

    /// <summary>For developers: makes the next sign-in fail.</summary>
    public void MakeTokenBroken()
    {
        // Without a session there is nothing to spoil, so nothing is saved either.
        if (string.IsNullOrEmpty(BrennkitManager.instance.session))
            return;
        BrennkitManager.instance.session = "abcdefghijklmnopqrstu0123456789";
        // Must follow the assignment, so that the save happens with the broken session in place.
        GameSetting.instance.SaveLoginInfo();
    }
}
