/*
 * Names the platforms that Machine tells apart, Desktop being its fallback.
 */
namespace Engine;

public enum PlatformKind
{
    Desktop,
    Android,
    IPhone,
}
