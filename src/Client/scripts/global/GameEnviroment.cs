/// <summary>For whom this build is. Scripts may change it.</summary>
public class GameEnviroment
{
    public static EEnviroment NETWORK_ENV = EEnviroment.eDebug;
    public static bool NeedAndroidObb = false;

    public enum EEnviroment
    {
        eDebug,
        eRelease,

        /// <summary>For players: without cheats, logs and developers' tools.</summary>
        eDist,
    }
}
