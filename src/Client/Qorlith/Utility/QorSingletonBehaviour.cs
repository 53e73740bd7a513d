using System.Diagnostics.CodeAnalysis;

namespace Qorlith;

/// <summary>A singleton component. <see cref="Instance"/> finds it in the scene or creates it.</summary>
public abstract class QorSingletonBehaviour<T> : Component where T : QorSingletonBehaviour<T>, new()
{
    private static T? m_Instance;
    private static bool mValid = true;

    private bool mInitialized;

    public static T Instance
    {
        get
        {
            // The engine's null: an instance that has been destroyed counts as null.
            if (m_Instance == null)
                Acquire();
            return m_Instance;
        }
    }

    /// <summary>The instance if there is one; never creates it.</summary>
    [NotForScripts]
    public static T? Existing => m_Instance != null ? m_Instance : null;

    /// <summary>False from the end of an instance to the start of the next one.</summary>
    public static bool isValid => mValid;

    public bool Initialized => mInitialized;

    /// <summary>Whether its object stays when another scene is loaded.</summary>
    public virtual bool IsGlobal() => false;

    /// <summary>Whether <see cref="Instance"/> also calls <see cref="Initialize"/>.</summary>
    public virtual bool IsAutoInit() => false;

    public virtual void Initialize(object? param)
    {
        if (mInitialized)
            return;
        mValid = true;
        mInitialized = true;
    }

    protected override void OnDestroyed() => Forget();

    protected override void OnQuit() => Forget();

    private void Forget()
    {
        // Its successor may have been made in the frame in which it was destroyed.
        if (m_Instance != null && !ReferenceEquals(m_Instance, this))
            return;
        mValid = false;
        m_Instance = null;
    }

    [MemberNotNull(nameof(m_Instance))]
    private static void Acquire()
    {
        m_Instance = Game.SceneGraph.FindComponent<T>();
        if (m_Instance is null)
        {
            DebugUtils.LogWarning($"Singleton Behaviour No instance of {typeof(T).FullName}, a temporary one is created.");
            m_Instance = new SceneObject("Singleton of " + typeof(T).FullName).Add<T>();
        }
        if (m_Instance.IsAutoInit())
            m_Instance.Initialize(null);
        if (m_Instance.IsGlobal())
            m_Instance.Owner.Persistent = true;
    }
}
