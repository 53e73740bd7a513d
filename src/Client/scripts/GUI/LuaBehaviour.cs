/// <summary>Ties a scene object to the script module of its name.</summary>
public class LuaBehaviour : Component
{
    /// <summary>Calls a function of the module; none when it has no such function.</summary>
    public object?[]? CallFunc(string funcName, params object?[] args) => null;
}
