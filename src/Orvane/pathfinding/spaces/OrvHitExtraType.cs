/*
 * Marks what is special about a hit; pooling resets it to SHT_NIL.
 */
namespace Orvane;

public enum OrvHitExtraType
{
    SHT_NIL = 0,
    SHT_DODGE = 1,
    SHT_Critical = 2,
}
