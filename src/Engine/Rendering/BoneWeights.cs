namespace Engine;

/// <summary>The up to four bones that influence a vertex, as indices into the renderer's list, and their weights.</summary>
public struct BoneWeights(int bone0, float weight0, int bone1 = 0, float weight1 = 0, int bone2 = 0, float weight2 = 0, int bone3 = 0, float weight3 = 0)
{
    public int Bone0 = bone0, Bone1 = bone1, Bone2 = bone2, Bone3 = bone3;
    public float Weight0 = weight0, Weight1 = weight1, Weight2 = weight2, Weight3 = weight3;
}
