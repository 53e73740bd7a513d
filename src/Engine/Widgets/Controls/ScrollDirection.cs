/*
 * Names the axes along which a scroll view moves its content.
 */
namespace Engine;

public enum ScrollDirection
{
    Upright,
    Sideways,
    Both,
}
