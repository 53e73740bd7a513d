/*
 * Checks how JSON files become object templates, how Instantiate copies them, and how faults are
 * reported. Nearly all tests go through the component Everything, which has a member for each kind
 * of value a file can fill. A template stays outside the scene: its components aren't created, and
 * only copies come to life. References are written as "#id" within a file and as a plain content
 * id for other files, and the two behave differently when copied.
 */
namespace Engine.Tests;

public class TemplateTests : ContentTest
{
    [Fact]
    public void ATemplateHoldsEveryKindOfValue()
    {
        // The name has to be known before the file loads, since "layer" and "mask" refer to it. It
        // survives the restart in Content.
        Layers.SetName(9, "units");
        Content(
            ("hero.json", """
                {"name": "hero", "position": [1, 2, 3], "rotation": [0, 90, 0], "scale": 2, "layer": "units", "tag": "own", "active": false,
                 "components": [{"type": "Everything", "id": "all", "enabled": false,
                   "number": 7, "Text": "hello", "choice": "second", "mask": ["units"], "color": "#ff0000", "spot": [1, 2],
                   "curve": [[0, 1], [2, 3]], "counts": [1, 2], "names": ["a", "b"], "rows": [{"name": "r", "target": "#hand", "cost": 1.5}],
                   "named": {"x": {"cost": 2}}, "hidden": 5, "property": 6, "hand": "#hand", "self": "#all", "weapon": "sword", "maybe": 3}],
                 "children": [{"name": "hand", "id": "hand", "children": [{"name": "finger"}]}]}
                """),
            ("sword.json", """{"name": "sword"}"""));

        SceneObject hero = Game.Content.Load<SceneObject>("HERO")!;
        Everything all = hero.Get<Everything>()!;

        Assert.Equal((new Vector3(1, 2, 3), 2, 9, "own", false), (hero.LocalPosition, hero.LocalScale.X, hero.Layer, hero.Tag, hero.Active));
        // A turn of 90 degrees about the y axis takes forward to the right.
        Assert.True(hero.Forward == Vector3.Right);
        // Neither the hand nor the finger names a layer, so both take it from the hero.
        Assert.Equal(9, hero.FindChild("hand/finger")!.Layer);
        Assert.False(all.Enabled);
        // A mask has one bit per layer, so the list ["units"] gives 1 << 9 = 512.
        Assert.Equal((7, "hello", Choice.Second, 1 << 9, 3), (all.Number, all.Text, all.Choice, all.Mask, all.Maybe));
        // Halfway between the keys (0, 1) and (2, 3) the curve gives 2.
        Assert.Equal((new Color(1, 0, 0), new Vector2(1, 2), 2f), (all.Color, all.Spot, all.Curve!.Evaluate(1)));
        Assert.Equal([1, 2], all.Counts!);
        Assert.Equal(["a", "b"], all.Names!);
        Assert.Equal(("r", hero.Child(0), 1.5f), (all.Rows![0].Name, all.Rows[0].Target, all.Rows[0].Cost));
        Assert.Equal((2f, 5, 6), (all.Named!["x"].Cost, all.Hidden, all.Property));
        // "#hand" and "#all" lead to an object and a component of this file, while "sword" gives
        // the very template that Load returns.
        Assert.Equal((hero.Child(0), all, Game.Content.Load<SceneObject>("sword")), (all.Hand, all.Self, all.Weapon));
        // OnCreate doesn't run on a template, only on its copies.
        Assert.Equal(0, all.Created);
    }

    [Fact]
    public void ClonesAreIndependentAndRemapTheirReferences()
    {
        // Inside a component "type" names the class, so a field that is itself called Type can
        // only be filled through "set".
        Content(
            ("hero.json", """
                {"name": "hero", "components": [{"type": "Everything", "counts": [1], "rows": [{"target": "#hand"}], "hand": "#hand", "weapon": "sword", "hidden": 5,
                  "slot": {"target": "#hand", "counts": [3]}, "set": {"type": 4}}],
                 "children": [{"name": "hand", "id": "hand"}]}
                """),
            ("sword.json", """{"name": "sword"}"""));
        SceneObject template = Game.Content.Load<SceneObject>("hero")!;

        SceneObject copy = template.Instantiate();
        Everything own = copy.Get<Everything>()!, original = template.Get<Everything>()!;

        Assert.Equal(("hero(Clone)", 1, 5), (copy.Name, own.Created, own.Hidden));
        // References into the template now point into the copy, whereas the sword, which lies
        // outside it, stays the shared template.
        Assert.Equal((copy.Child(0), copy.Child(0), original.Weapon), (own.Hand, own.Rows![0].Target, own.Weapon));
        Assert.Equal((copy.Child(0), 3, 4), (own.Slot.Target, own.Slot.Counts![0], own.Type));
        // Copying the struct alone would share its array, so arrays inside structs need a copy
        // too.
        Assert.NotSame(original.Slot.Counts, own.Slot.Counts);
        own.Counts![0] = 9;
        Assert.Equal(1, original.Counts![0]);
        // The template isn't part of the scene, and the copy is called "hero(Clone)", so nothing
        // is found.
        Assert.Null(SceneObject.Find("hero"));
    }

    [Fact]
    public void AReusedTemplateIsChangedWhereTheFileSaysSo()
    {
        // The keys of "set" are an id and a member, and they change this one use of the button.
        // "#ok/label" goes through the id of the reused button to an id inside it.
        Content(
            ("button.json", """
                {"name": "button", "components": [{"type": "Everything", "id": "main", "text": "press", "number": 1}], "children": [{"name": "label", "id": "label"}]}
                """),
            ("window.json", """
                {"name": "window", "layer": 5, "components": [{"type": "Everything", "hand": "#ok/label"}],
                 "children": [{"from": "button", "name": "ok", "id": "ok", "set": {"#main.text": "OK", "#label.active": false}}, {"from": "button"}]}
                """));

        SceneObject window = Game.Content.Load<SceneObject>("window")!.Instantiate();

        Everything changed = window.Child(0).Get<Everything>()!, plain = window.Child(1).Get<Everything>()!;
        // The number isn't mentioned in "set" and keeps the button's 1, and the layer comes down
        // from the window.
        Assert.Equal(("ok", "OK", 1, 5), (window.Child(0).Name, changed.Text, changed.Number, changed.Owner.Layer));
        // The second button shows that the changes to the first didn't reach the shared template.
        Assert.Equal(("button", "press", true), (window.Child(1).Name, plain.Text, window.Child(1).Child(0).Active));
        Assert.Equal(window.Child(0).Child(0), window.Get<Everything>()!.Hand);
        Assert.False(window.Child(0).Child(0).Active);
    }

    /// <summary>
    /// Each case holds one fault and the exact problem it must log, with the path down to the
    /// value. Uri is a real class but no component, and "created" is refused because the property
    /// isn't marked as serialized.
    /// </summary>
    [Theory]
    [InlineData("""{"colour": 1}""", "a.json, colour: an object has no \"colour\".")]
    [InlineData("""{"components": [{"type": "Nothing"}]}""", "a.json, components[0].type: there is no component class \"Nothing\".")]
    [InlineData("""{"components": [{"type": "Uri"}]}""", "a.json, components[0].type: there is no component class \"Uri\".")]
    [InlineData("""{"children": [{"components": [{"type": "Everything", "nummer": 1}]}]}""", "a.json, children[0].components[0].nummer: Everything has nothing called \"nummer\" to fill.")]
    [InlineData("""{"components": [{"type": "Everything", "number": "many"}]}""", "a.json, components[0].number: \"many\" is not a valid Int32.")]
    [InlineData("""{"components": [{"type": "Everything", "created": 3}]}""", "a.json, components[0].created: Everything has nothing called \"created\" to fill.")]
    [InlineData("""{"components": [{"type": "Everything", "rows": [{}, {"cost": []}]}]}""", "a.json, components[0].rows[1].cost: [] is not a valid Single.")]
    [InlineData("""{"components": [{"type": "Everything", "hand": "#foot"}]}""", "a.json, components[0].hand: there is no SceneObject \"#foot\".")]
    [InlineData("""{"components": [{"type": "Everything", "weapon": "../sword"}]}""", "a.json, components[0].weapon: there is no SceneObject \"../sword\".")]
    [InlineData("""{"components": [{"type": "Label", "fontSize": 2147483647}]}""", "a.json, components[0].fontSize: a font size must be above 0 and at most 1000.")]
    [InlineData("""{"components": [{"type": "Label", "effectSize": 65536}]}""", "a.json, components[0].effectSize: an effect size must be from 0 to 100.")]
    [InlineData("""{"from": "a"}""", "a.json, from: there is no Template \"a\".")]
    [InlineData("""{"layer": "sky"}""", "a.json, layer: there is no layer sky.")]
    [InlineData("""{"layer": 1.5}""", "a.json, layer: there is no layer 1.5.")]
    [InlineData("""{"children": {}}""", "a.json, children: this must be a list.")]
    [InlineData("""{"components": [3]}""", "a.json, components[0]: this must be an object.")]
    [InlineData("""{"set": []}""", "a.json, set: this must be an object.")]
    [InlineData("""{"components": [{"type": "Everything", "names": {"a": "b"}}]}""", "a.json, components[0].names: {\"a\": \"b\"} is not a valid List`1.")]
    [InlineData("""{"components": [{"type": "Everything", "named": [1]}]}""", "a.json, components[0].named: [1] is not a valid Dictionary`2.")]
    public void InvalidValuesAreLoggedWithTheirPathAndTheRestLoads(string damaged, string problem)
    {
        // Replaces the closing brace to add a tag behind the fault: {"layer": "sky"} becomes
        // {"layer": "sky", "tag": "rest"}. The tag arrives only if reading goes on after the
        // fault, so a case must be an object with at least one entry.
        Content(("a.json", damaged[..^1] + """, "tag": "rest"}"""));

        SceneObject? sceneObject = Game.Content.Load<SceneObject>("a");

        Assert.Equal("rest", sceneObject?.Tag);
        Assert.Equal([problem], TakeProblems());
    }

    [Fact]
    public void MalformedJsonIsLoggedOnceWithItsLine()
    {
        Content(("a.json", "{\n\"name\": "));

        Assert.Null(Game.Content.Load<SceneObject>("a"));
        // The second load gives null again but logs nothing, so the failure is remembered.
        Assert.Null(Game.Content.Load<SceneObject>("a"));

        // The parser counts lines from 0, so this is the second line, where the text breaks off.
        Assert.Contains("LineNumber: 1", Assert.Single(TakeProblems()));
    }

    [Fact]
    public void TwoTemplatesMayReferToEachOther()
    {
        Content(
            ("a.json", """{"name": "a", "components": [{"type": "Everything", "weapon": "b"}]}"""),
            ("b.json", """{"name": "b", "components": [{"type": "Everything", "weapon": "a"}]}"""));

        SceneObject a = Game.Content.Load<SceneObject>("a")!;

        // Unlike a circular "from", circular references are fine: they end at the same two
        // templates instead of building ever new objects.
        Assert.Equal(a, a.Get<Everything>()!.Weapon!.Get<Everything>()!.Weapon);
    }

    [Fact]
    public void ATemplateCantBeMovedIntoTheScene()
    {
        Content(("a.json", """{"name": "a", "children": [{"name": "b"}]}"""));
        SceneObject template = Game.Content.Load<SceneObject>("a")!;

        // Tries both directions, a child out of the template and a scene object into it; neither
        // may change the children.
        template.Child(0).Parent = null;
        new SceneObject("c").Parent = template;

        Assert.Equal("b", Assert.Single(template.Children).Name);
        Assert.All(TakeProblems(), problem => Assert.Contains("only its copies move", problem));
    }

    private enum Choice
    {
        /// <summary>
        /// This is the default, so the files use "second" to show that a value was really read.
        /// </summary>
        First,
        Second,
    }

    /// <summary>
    /// A struct with both an object and an array, to show that copying remaps and duplicates inside
    /// values as well.
    /// </summary>
    [Serialized]
    private struct Slot
    {
        public SceneObject? Target;
        public int[]? Counts;
    }

    /// <summary>
    /// Public fields are filled as they are, while private fields and properties need the
    /// attribute. File names match members in any case.
    /// </summary>
    private sealed class Everything : Component
    {
        public int Type;
        public Slot Slot;
        public int Number;
        public string? Text;
        public Choice Choice;
        public int Mask;
        public Color Color;
        public Vector2 Spot;
        public Curve? Curve;
        public int[]? Counts;
        public List<string>? Names;
        public List<Row>? Rows;
        public Dictionary<string, Row>? Named;
        public SceneObject? Hand;
        public Everything? Self;
        public SceneObject? Weapon;
        /// <summary>
        /// Stays null unless the file gives a number.
        /// </summary>
        public int? Maybe;

        [Serialized]
        private int hidden;

        public int Hidden => hidden;

        [Serialized]
        public int Property { get; set; }

        /// <summary>
        /// Counts the OnCreate calls: 0 on a template and 1 on a fresh copy.
        /// </summary>
        public int Created { get; private set; }

        protected override void OnCreate() => Created++;

        /// <summary>
        /// A class in a list and a dictionary, so its Target must be remapped in each copy.
        /// </summary>
        [Serialized]
        public sealed class Row
        {
            public string? Name;
            public SceneObject? Target;
            public float Cost;
        }
    }
}
