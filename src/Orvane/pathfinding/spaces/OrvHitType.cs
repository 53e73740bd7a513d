/*
 * Sorts hits by kind; a pooled OrvHitInfo goes back to SHT_NIL.
 */
namespace Orvane;

public enum OrvHitType
{
    SHT_NIL = 0,
    SHT_POINT = 1,
    SHT_DIFFRAC = 2,
    SHT_FIRE = 3,
    SHT_SPECIALMINE = 4,
}
