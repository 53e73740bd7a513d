using Orvane.Level;

/// <summary>An element of a level as it stands in the scene.</summary>
public class XLevelElement : Component
{
    protected SceneObject? mContent;

    // How far along a path it is, for derived elements that move.
    protected XPathPointData? mPath;
    protected int mCurrentPathPoint;
    protected float mPathTimer;

    private XElementData mData = new();
    private XLevelElement?[] mLinkedChildren = [];

    public XElementData data => mData;
    public int uid => mData.uniqueId;
    public int TableID => mData.tableId;
    public XLevelDefine.ElementType type => mData.elementType;
    public SceneObject? Content => mContent;
    public SceneObject tt => Owner;
    public SceneObject tweenTransform => Owner;

    /// <summary>The elements linked to this one, in the order of its data; null for a missing one.</summary>
    public IReadOnlyList<XLevelElement?> LinkedChildren => mLinkedChildren;

    public virtual XLevelElement? Parent { get; set; }

    // What moves when the element does.
    public virtual Vector3 Position { get => Owner.Position; set => Owner.Position = value; }
    public virtual Quaternion Rotation { get => Owner.Rotation; set => Owner.Rotation = value; }
    public virtual Vector3 Scale { get => Owner.LocalScale; set => Owner.LocalScale = value; }

    /// <summary>The first descendant of this name, depth first.</summary>
    public static SceneObject? FindDummyTransforms(SceneObject t, string dummyName)
    {
        foreach (SceneObject child in t.Children)
        {
            if (child.Name == dummyName)
                return child;
            if (FindDummyTransforms(child, dummyName) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Puts the element where its data says.</summary>
    public virtual void Init(XElementData data)
    {
        mData = data;
        Owner.LocalScale = data.scale;
        Owner.Forward = data.forward;
        Owner.Position = data.position;
        mContent?.DestroyNow();
        mContent = null;
        CreateContent();
        if (!data.activeWhenInitial)
            Owner.Active = false;
        ResetPath();
    }

    /// <summary>Takes the element off its path.</summary>
    public void ResetPath()
    {
        mPath = null;
        mCurrentPathPoint = 0;
        mPathTimer = 0;
    }

    /// <summary>Changes nothing: an element's shapes come from the level's document, not from its content.</summary>
    public void SetCollideInfoData()
    {
    }

    /// <summary>Creates the element's visible content.</summary>
    public virtual void CreateContent()
    {
    }

    /// <summary>Links its child elements, once all of them exist. The last parent to link one keeps it.</summary>
    public virtual void HandleLinks()
    {
        if (mData.linkedElementsUID is not { Length: > 0 } ids)
            return;
        mLinkedChildren = Array.ConvertAll(ids, XLevelManager.instance.GetElementByUID);
        foreach (XLevelElement child in mLinkedChildren.OfType<XLevelElement>())
        {
            if (child.Parent != null)
                Log.Warning($"Duplicated Parent({Name}) for element:{child.Name}");
            child.Parent = this;
        }
    }
}
