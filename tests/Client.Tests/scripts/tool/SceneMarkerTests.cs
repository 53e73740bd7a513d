/*
 * Checks two scene components: baked light that follows a copied object to its own renderer, and a
 * static list of held objects that is destroyed and emptied in one call.
 */
namespace Client.Tests;

/// <summary>Components for scenes that the sample content has none of.</summary>
public class SceneMarkerTests : ClientTest
{
    [Fact]
    public void EachCopyGivesItsOwnRendererTheBakedLight()
    {
        // The template stays inactive, so the light is applied only to the copy that is switched
        // on.
        var template = new SceneObject("wall") { Active = false };
        Renderer original = template.Add<MeshRenderer>();
        LightmapConf light = template.Add<LightmapConf>();
        (light.lightmapRenderer, light.lightmapIndex, light.lightmapScaleOffset) = (original, 2, new(0.5f, 0.5f, 0.25f, 0));

        SceneObject copy = template.Instantiate();
        copy.Active = true;
        Renderer lit = copy.Get<MeshRenderer>()!;
        Assert.Equal((2, light.lightmapScaleOffset), (lit.LightMapIndex, lit.LightMapScaleOffset));
        // A copy that still pointed at the template's renderer would have lit this one.
        Assert.NotEqual(2, original.LightMapIndex);
    }

    [Fact]
    public void HeldObjectsAreDestroyedTogetherThoughOneIsGoneAlready()
    {
        SceneObject gone = new("gone"), held = new("held");
        ChangeSceneHeldObject.mHeldObjs.AddRange([gone, held]);
        gone.Destroy();
        // After this frame the list still holds an object that is already gone, which clearing
        // must get over.
        Frames();

        ChangeSceneHeldObject.ClearHeldObjects();
        Assert.True(held.IsDestroyed);
        Assert.Empty(ChangeSceneHeldObject.mHeldObjs);
    }
}
