/// <summary>Objects that outlive their scene until the next change of scenes.</summary>
public class ChangeSceneHeldObject : Component
{
    public static readonly List<SceneObject> mHeldObjs = [];

    public static void ClearHeldObjects()
    {
        foreach (SceneObject held in mHeldObjs)
            held.Destroy();
        mHeldObjs.Clear();
    }
}
