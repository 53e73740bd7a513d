using ProtoMsg;
using static ProtoMsg.AccType;

/// <summary>How the login differs by the channel through which a build's players sign in.</summary>
internal static class LoginChannels
{
    /// <summary>The player first chooses a country.</summary>
    public static bool HasCountries(AccType channel) => channel
        is AccType_adr_official or AccType_adr_official_branch or AccType_ios_official or AccType_ios_india or AccType_ios_ovra;

    /// <summary>The scripts sign in to the account platform themselves.</summary>
    public static bool UsesAccountPlatform(AccType channel) => channel
        is AccType_adr_kr_halvory or AccType_adr_tw_halvory or AccType_ios_kr_halvory or AccType_ios_tw_halvory or AccType_adr_kr_onestore;

    /// <summary>Nothing goes on until the screen has named a way of signing in.</summary>
    public static bool WaitsForChoice(AccType channel) => OffersChoice(channel) || UsesAccountPlatform(channel);

    /// <summary>What the login screen is asked to show before the sign-in; null for nothing.</summary>
    public static string? ScreenFunction(AccType channel) =>
        OffersChoice(channel) ? "ShowTmgp" :
        HidesAccount(channel) ? "NotShowAccount" :
        UsesAccountPlatform(channel) ? "ShowQuillon" : null;

    private static bool OffersChoice(AccType channel) => HasCountries(channel) || channel == AccType_adr_tmgp;

    private static bool HidesAccount(AccType channel) => channel
        is AccType_adr_ovra or AccType_adr_telvo or AccType_ios_telvo or AccType_ios_telvo2 or AccType_adr_feswick
        or AccType_adr_pribe or AccType_adr_cresto or AccType_adr_quick or AccType_adr_qihu;
}
