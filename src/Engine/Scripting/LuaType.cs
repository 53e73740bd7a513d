/*
 * Values equal lua_type's codes, because LuaJit.Type returns them unconverted.
 */
namespace Engine;

internal enum LuaType
{
    None = -1,
    Nil = 0,
    Boolean = 1,
    Number = 3,
    String = 4,
    Table = 5,
    Function = 6,
    UserData = 7,
    Coroutine = 8,
}
