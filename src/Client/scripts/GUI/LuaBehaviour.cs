/// <summary>
/// Ties a scene object to the script module of its name, a global table: the module learns its object, and its functions are
/// called as the object lives. C# calls others with <see cref="CallFunc(string, object?[])"/>. A closed screen, which
/// the engine still updates until the frame ends, no longer runs: its script couldn't find its widgets.
/// </summary>
public class LuaBehaviour : Component
{
    private const string CopyMark = "(Clone)";

    private ScriptTable? moduleTable;
    private ScriptFunction? awakeFunc, startFunc, updateFunc, lateUpdateFunc, onDestroyFunc, enabledFunc, disabledFunc;

    /// <summary>The module, or null.</summary>
    public ScriptTable? GetModuleTable() => moduleTable;

    /// <summary>Calls a function of the module and returns all its results; null when it has no such function.</summary>
    public object?[]? CallFunc(string funcName, params object?[]? args)
    {
        using ScriptFunction? function = GetModuleFunc(funcName);
        return function?.Call(args);
    }

    public object?[]? CallFunc(string funcName, object? _arg1) => CallFunc(funcName, [_arg1]);

    public object?[]? CallFunc(string funcName, object? _arg1, object? _arg2) => CallFunc(funcName, [_arg1, _arg2]);

    /// <summary>Notifies the module that its screen closes, and removes the screen.</summary>
    public void Close()
    {
        try
        {
            CallFunc("Close");
        }
        finally
        {
            // A broken script must not leave a screen that can't be closed.
            GUIMgr.Instance.__Internal_RemoveMenu(this);
        }
    }

    /// <summary>Restarts with the module's current code.</summary>
    public void Reload()
    {
        Release();
        RequireLuaModule();
        OnStart();
    }

    protected override void OnCreate() => RequireLuaModule();

    protected override void OnEnabled() => enabledFunc?.Call();

    protected override void OnStart()
    {
        if (IsDestroyed)
            return;
        startFunc?.Call();
        GUIMgr.Instance.TriggerOnMenuOpen(Name);
    }

    protected override void OnUpdate()
    {
        if (!IsDestroyed)
            updateFunc?.Call();
    }

    protected override void OnLateUpdate()
    {
        if (!IsDestroyed)
            lateUpdateFunc?.Call();
    }

    protected override void OnDisabled() => disabledFunc?.Call();

    protected override void OnDestroyed()
    {
        try
        {
            onDestroyFunc?.Call();
        }
        finally
        {
            // The same screen may have been opened again in this frame: the module is the new one's already.
            if (moduleTable is not null && ReferenceEquals(moduleTable["this"], this))
                (moduleTable["this"], moduleTable["gameObject"], moduleTable["tag"], moduleTable["transform"]) = (null, null, null, null);
            Release();
        }
    }

    private void RequireLuaModule()
    {
        Name = Name.Replace(CopyMark, "");
        moduleTable = ScriptHost.Scripts.Get<ScriptTable>(Name);
        if (moduleTable is not null)
            (moduleTable["this"], moduleTable["gameObject"], moduleTable["tag"], moduleTable["transform"]) = (this, Owner, Owner.Tag, Owner);
        awakeFunc = GetModuleFunc("Awake");
        startFunc = GetModuleFunc("Start");
        updateFunc = GetModuleFunc("Update");
        lateUpdateFunc = GetModuleFunc("LateUpdate");
        onDestroyFunc = GetModuleFunc("OnDestroy");
        enabledFunc = GetModuleFunc("OnEnable");
        disabledFunc = GetModuleFunc("OnDisable");
        awakeFunc?.Call();
    }

    private ScriptFunction? GetModuleFunc(string funcName) => ScriptHost.Scripts.Find<ScriptFunction>($"{Name}.{funcName}");

    private void Release()
    {
        foreach (ScriptReference? held in (ReadOnlySpan<ScriptReference?>)
            [moduleTable, awakeFunc, startFunc, updateFunc, lateUpdateFunc, onDestroyFunc, enabledFunc, disabledFunc])
            held?.Dispose();
        (moduleTable, awakeFunc, startFunc, updateFunc) = (null, null, null, null);
        (lateUpdateFunc, onDestroyFunc, enabledFunc, disabledFunc) = (null, null, null, null);
    }
}
