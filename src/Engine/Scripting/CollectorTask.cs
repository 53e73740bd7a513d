/*
 * Requests to Lua's garbage collector, numbered as lua_gc expects them.
 */
namespace Engine;

internal enum CollectorTask
{
    All = 2,
    CountKilobytes = 3,
    Step = 5,
}
