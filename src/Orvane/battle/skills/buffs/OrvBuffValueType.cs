/*
 * Tells which kind of content a value has, nil included.
 */
namespace Orvane;

public enum OrvBuffValueType
{
    BVT_NIL,
    BVT_INT,
    BVT_FLOAT,
    BVT_BOOL,
    BVT_STR,
}
