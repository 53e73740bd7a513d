namespace Orvane;

/// <summary>Records the battle's commands and plays them back.</summary>
public class OrvRecordMgr : OrvManager
{

}
