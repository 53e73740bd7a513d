public partial class BrennkitManager
{
    /// <summary>
    /// Called after a login response with a code, whether it succeeded or not; listeners must check
    /// ResultCode.
    /// </summary>
    public delegate void OnLoginDelegate();

    public enum ELoginType
    {
        eLogin_Normal,
        eLogin_QQ,
        eLogin_WX,
        eLogin_GameCenter,
        eLogin_GooglePlay,
        eLogin_Facebook,
        eLogin_Ovra,
        eLogin_Quillon,
        eLogin_TLVK,
        eLogin_Cresto,
    }

    /// <summary>
    /// The publisher's numbers are cast straight to these members, so their order is part of the
    /// protocol: 1 is success, 3 a cancel, 10 an invalid token. Inserting a member shifts those
    /// after it.
    /// </summary>
    public enum ERetCode
    {
        /// <summary>The response is pending.</summary>
        eCode_None,

        eCode_Succ,
        eCode_Fail,
        eCode_Cancel,
        eCode_Error,
        eCode_QQ_NotInstall,
        eCode_QQ_NotSupportApi,
        eCode_WX_NotInstall,
        eCode_WX_NotSupportApi,
        eCode_WX_UserDeny,
        eCode_TokenInvalid,
        eCode_NotRegisterRealName,
    }

    public enum ESocialType
    {
        eType_Weixin,
        eType_Weibo,
        eType_Facebook,
    }

    public enum ESocialScene
    {
        eScene_Session,
        eScene_Timeline,
    }
}
