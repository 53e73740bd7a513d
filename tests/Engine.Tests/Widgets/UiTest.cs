namespace Engine.Tests;

/// <summary>A screen of 1280 × 720 units in a window of as many pixels, and hands to use it.</summary>
public abstract class UiTest : GameTest
{
    protected const int Layer = 5;

    protected UiTest() => Root = UiRoot.Create("UI Root", Layer, 1);

    protected UiRoot Root { get; }

    protected static T Add<T>(SceneObject parent, string name, float x = 0, float y = 0, float width = 100, float height = 100) where T : Widget, new()
    {
        T widget = AddObject(parent, name, x, y).Add<T>();
        (widget.Width, widget.Height) = (width, height);
        return widget;
    }

    /// <summary>A widget that takes the pointer.</summary>
    protected static TextureWidget AddSolid(SceneObject parent, string name, float x = 0, float y = 0, float width = 100, float height = 100)
    {
        TextureWidget widget = Add<TextureWidget>(parent, name, x, y, width, height);
        widget.Owner.Add<BoxCollider>();
        widget.RefitCollider();
        return widget;
    }

    protected static SceneObject AddObject(SceneObject parent, string name, float x = 0, float y = 0)
    {
        var sceneObject = new SceneObject(name) { Layer = Layer };
        sceneObject.SetParent(parent, keepWorldTransform: false);
        sceneObject.LocalPosition = new(x, y, 0);
        return sceneObject;
    }

    /// <summary>Adds a component as a template does: its fields are set before it is created.</summary>
    protected static T Configure<T>(SceneObject sceneObject, Action<T> set) where T : Component, new()
    {
        sceneObject.Active = false;
        T component = sceneObject.Add<T>();
        set(component);
        sceneObject.Active = true;
        return component;
    }

    /// <summary>Moves the pointer to a position relative to the screen's centre, and runs a frame.</summary>
    protected void PointTo(float x, float y)
    {
        Device.Input.Pointer = new(640 + x, 360 + y);
        Frames();
    }

    protected void Press()
    {
        Device.Input.Press(Key.LeftButton);
        Frames();
    }

    protected void Release()
    {
        Device.Input.Release(Key.LeftButton);
        Frames();
    }

    protected void Click(float x, float y)
    {
        PointTo(x, y);
        Press();
        Release();
    }

    protected void Type(Key key)
    {
        Device.Input.Press(key);
        Frames();
        Device.Input.Release(key);
    }
}
