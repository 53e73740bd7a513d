namespace Orvane;

/// <summary>Why a weapon can't fire at a target; only <see cref="RFRT_SUCCEED"/> alone means that it can.</summary>
[Flags]
public enum ReadyFaildResultType
{
    RFRT_SUCCEED = 1,
    RFRT_FAILD_CLIP = 2,
    RFRT_FAILD_DIS = 4,
    RFRT_FAILD_TYPE = 8,
}
