/*
 * Ties one position to a list of items, each an id with a count; the list starts empty.
 */
using Engine;

namespace Orvane.Battle;

/// <summary>An enemy has left something behind.</summary>
public class OrvBattleDropMsg() : OrvNoticeMsg(OrvDefineDisMsgEnum.SDDM_BATTLE_DROP_MSG)
{
    public Vector3 dropPos;
    public List<DropItem> itemList = [];

    public class DropItem
    {
        public int id;
        public int count;
    }
}
