namespace Qorlith;

/// <summary>One place of a combiner: an object's mesh and bones, and where they lie in the combined mesh.</summary>
public sealed class SMIns
{
    public SMSource? mSource;

    /// <summary>The first vertex, triangle index and bone in the combined mesh.</summary>
    public int mVIndex, mTIndex, mBIndex;

    /// <summary>Whether the place is taken.</summary>
    public bool mVaild;

    public int mIndex = -1;
    public InsState mState = InsState.IS_NIL;

    /// <summary>Null when the object's bones don't match its mesh.</summary>
    public SceneObject?[]? mBones;

    public void Init(int index, SMSource source, SkinnedRenderer? renderer)
    {
        mIndex = index;
        mSource = source;
        mState = InsState.IS_ADD;
        mVaild = true;
        mBones = renderer != null && renderer.Bones.Length == source.BCount ? renderer.Bones : null;
    }

    public void Clear()
    {
        mIndex = -1;
        mSource = null;
        mState = InsState.IS_NIL;
        mVaild = false;
        mBones = null;
    }

    public void ResetState() => mState = InsState.IS_NIL;

    /// <summary>Moves the place to these offsets, and gives those of the place after it.</summary>
    public void SetIndex(int vertex, int index, int bone, out int nextVertex, out int nextIndex, out int nextBone)
    {
        if ((vertex, index, bone) != (mVIndex, mTIndex, mBIndex))
            mState = InsState.IS_UPDATA;
        (mVIndex, mTIndex, mBIndex) = (vertex, index, bone);
        nextVertex = vertex + mSource!.VCount;
        nextIndex = index + mSource.TCount;
        nextBone = bone + mSource.BCount;
    }

    /// <summary>The same for a mesh without bones.</summary>
    public void SetIndex(int vertex, int index, out int nextVertex, out int nextIndex)
    {
        mBIndex = -1;
        SetIndex(vertex, index, -1, out nextVertex, out nextIndex, out _);
    }
}
