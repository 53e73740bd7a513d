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

    /// <summary>The elements that hang below this one, in the order of its data; none for one that isn't there.</summary>
    public IReadOnlyList<XLevelElement?> LinkedChildren => mLinkedChildren;

    public virtual XLevelElement? Parent { get; set; }

    // What moves when the element does.
    public virtual Vector3 Position { get => Owner.Position; set => Owner.Position = value; }
    public virtual Quaternion Rotation { get => Owner.Rotation; set => Owner.Rotation = value; }
    public virtual Vector3 Scale { get => Owner.LocalScale; set => Owner.LocalScale = value; }

    /// <summary>The object of this name that is found first below another, depth first.</summary>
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

    /// <summary>Makes what is seen of the element.</summary>
    public virtual void CreateContent()
    {
    }

    /// <summary>Takes the elements below this one, once all of them are there. The last to take one has it.</summary>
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
