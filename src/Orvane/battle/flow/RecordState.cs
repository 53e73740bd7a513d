namespace Orvane;

/// <summary>What is done with the commands of a battle. Nothing, unless its host asks for it.</summary>
public enum RecordState
{
    RS_NIL,
    RS_RECORD,
    RS_PLAY,
}
