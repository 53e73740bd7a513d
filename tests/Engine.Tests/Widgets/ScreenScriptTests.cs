/*
 * Plays through a whole screen from content files to script. The test writes an image, an atlas
 * and a menu into the content folder, instantiates the menu and lets a script change its
 * components and add handlers. It then sends the messages of a press and a click to the button,
 * runs frames for the tween, and reads the results from the components, the script's globals and a
 * small listening component of its own.
 */
namespace Engine.Tests;

/// <summary>Screens as the game's scripts write them.</summary>
public class ScreenScriptTests : ContentTest
{
    [Fact]
    public void AScriptFillsAScreenAndHandlesItsButtons()
    {
        string folder = Path.Combine(Folder, "content", "ui");
        Directory.CreateDirectory(folder);
        // Only the beginning of a PNG, up to its width and height of 16 each. There are no pixels,
        // yet it is enough for the area of 16 by 16 checked at the end.
        File.WriteAllBytes(Path.Combine(folder, "common.png"), [137, .. "PNG\r\n"u8, 26, 10, 0, 0, 0, 13, .. "IHDR"u8, 0, 0, 0, 16, 0, 0, 0, 16]);
        // A "#" refers to a component by its id within the same file, so "#ear" and "#fill" must
        // match the ids given there. Type and method names are looked up as text, so renaming Ear
        // or Hear breaks the menu.
        Content(
            ("ui/common.json", """{"type": "Atlas", "texture": "ui/common", "sprites": {"sword": {"area": [0, 0, 8, 8], "border": {"left": 2}}}}"""),
            ("menu.json", """
                {"name": "Menu", "components": [{"type": "Ear", "id": "ear"}, {"type": "Panel", "depth": 3, "clipping": "soft", "clipArea": [-50, -50, 100, 100]}], "children": [
                  {"name": "title", "components": [{"type": "Label", "text": "?", "fontSize": 30, "overflow": "grow", "pivot": "topLeft", "leftAnchor": {"offset": 10}}]},
                  {"name": "ok", "position": [0, 5, 0], "components": [
                    {"type": "Sprite", "atlas": "ui/common", "kind": "nineSlice", "width": 80}, {"type": "BoxCollider"},
                    {"type": "Button", "clicked": [{"target": "#ear", "method": "Hear"}]}]},
                  {"name": "bar", "components": [{"type": "ProgressBar", "foreground": "#fill"}], "children": [{"components": [{"type": "Sprite", "id": "fill"}]}]}]}
                """));
        using var scripts = new ScriptState(static _ => null);
        // The copy is named "Menu(Clone)", the name by which the script looks it up.
        SceneObject menu = Game.Content.Load<SceneObject>("menu")!.Instantiate();

        // "clicks" and "pressed" are globals, since the test reads them by name afterwards; as
        // locals they couldn't be found.
        scripts.Run("""
            clicks = 0
            local menu = Engine.SceneObject.Find('Menu(Clone)')
            menu:FindChild('title'):Get(Label).Text = 'Barracks'
            menu:FindChild('ok'):Get(Sprite).SpriteName = 'sword'
            menu:FindChild('bar'):Get(ProgressBar).Value = 0.25
            local button = menu:FindChild('ok'):Get(Button)
            UiEventHandler.Add(button.Clicked, function() clicks = clicks + 1 end)
            EventListener.Of(menu:FindChild('ok')).Press = function(thing, down) pressed = thing.Name end
            menu:FindChild('ok'):Add(AlphaTween):Begin(0.1, 0.5)
            """);
        SceneObject ok = menu.FindChild("ok")!;
        ok.Send("OnPress", true);
        // One click must reach both receivers, the method named in the menu and the function the
        // script added.
        ok.Send("OnClick");
        // Gives the tween of 0.1 seconds time to reach its final alpha of 0.5.
        Frames(10);

        Assert.Equal(("Barracks", 0.5f), (menu.FindChild("title")!.Get<Label>()!.Text, ok.Get<Sprite>()!.Alpha));
        // The menu names no sprite for the button, so the size of 8 by 8 proves that the script's
        // choice was found in the atlas.
        Assert.Equal(new Vector2(8, 8), ok.Get<Sprite>()!.CurrentSprite!.FullSize);
        Assert.Equal(0.25f, menu.FindChild("bar")!.Child(0).Get<Sprite>()!.DrawRegion.Width);
        Assert.Equal((1, "ok"), (scripts.Find<int>("clicks"), scripts.Find<string>("pressed")));
        Assert.Equal("ok", menu.Get<Ear>()!.Heard);
        Assert.Equal(new Rect(0, 0, 16, 16), Game.Content.Load<SpriteAsset>("ui/common")!.Area);
        // This content has no shaders to draw with.
        Assert.Single(TakeProblems());
    }

    private sealed class Ear : Component
    {
        public string Heard { get; private set; } = "";

        /// <summary>
        /// Called by its name from the menu's button, with the button's object as the sender.
        /// </summary>
        public void Hear(SceneObject sender) => Heard = sender.Name;
    }
}
