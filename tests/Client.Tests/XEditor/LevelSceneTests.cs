/*
 * Covers the data side of levels: elements made from `XElementData`, links between them, the fog
 * and light that an `XLevelData` brings, its XML form, and collision shapes. The tests build small
 * data by hand or from inline text, and compare the resulting scene objects or values. Render
 * settings are shared by the whole game, so the test of the fog also checks that they return to
 * their earlier values.
 */
using System.Xml.Linq;
using Orvane.Level;
using static Orvane.Level.XLevelDefine;

namespace Client.Tests;

public class LevelSceneTests : ClientTest
{
    [Theory]
    [InlineData(ElementType.SimpleObject, false)]
    [InlineData(ElementType.Defense, true)]
    [InlineData(ElementType.Unit, true)]
    public void AnElementStandsWhereItsDataSays(ElementType type, bool isMore)
    {
        var data = new XElementData
        {
            uniqueId = 7,
            name = "gate",
            elementType = type,
            position = new(1, 2, 3),
            forward = new(1, 0, 0),
            scale = new(2, 2, 2),
        };

        XLevelElement? element = data.Instantiate();

        // The object is named after its id and name. Defenses and units start inactive, so an
        // ordinary search wouldn't do.
        SceneObject made = SceneObject.FindIncludingInactive("7_gate")!;
        Assert.Equal(isMore, element is XLevelInuObject);
        Assert.Equal(!isMore, made.Active);
        // A simple object may come without an element. The direction is rounded because it has
        // been through a rotation.
        if (element is not null)
            Assert.Equal(("(1, 2, 3)", "(2, 2, 2)", 1f), ($"{element.Position}", $"{element.Scale}", MathF.Round(made.Forward.X, 5)));
    }

    [Fact]
    public void ElementsTakeThoseBelowThem()
    {
        var elements = new SceneObject("Elements") { Parent = new SceneObject("XRoot") };
        // All three must stand before links are handled, as these are looked up by id. No element
        // has the id 9, so it becomes the null among the first one's children.
        XLevelElement first = Stand(1, 3, 9), second = Stand(2, 3), child = Stand(3);

        first.HandleLinks();
        second.HandleLinks();
        child.HandleLinks();

        Assert.Equal([child, null], first.LinkedChildren);
        Assert.Same(second, child.Parent);
        // Both parents claim element 3. The later call wins the parent and reports it, while the
        // first keeps the child in its list. The names end in an underscore because these elements
        // have no name of their own.
        Assert.Equal("Duplicated Parent(2_) for element:3_", Assert.Single(TakeProblems()));

        XLevelElement Stand(int id, params int[] below)
        {
            var data = new XElementData { uniqueId = id, elementType = ElementType.Defense, linkedElementsUID = below };
            XLevelElement element = data.Instantiate()!;
            element.Owner.Parent = elements;
            return element;
        }
    }

    [Fact]
    public void ALevelInATemplateBringsItsAirAndTakesItAway()
    {
        Content(("level.json",
            """
            { "components": [{ "type": "XLevelData", "enableFog": true, "fogEnd": 99, "ambientLight": "#ff0000",
              "elementsData": [{ "uniqueId": 5, "name": "tower", "position": [1, 2, 3] }], "pathesData": [{ "uniqueId": 6 }] }] }
            """));
        // A value to recognise later: the level changes it to 99, and disabling the level must
        // bring the 50 back.
        RenderSettings.FogEnd = 50;

        XLevelData level = Game.Content.Load<XLevelData>("level")!.Owner.Instantiate().Get<XLevelData>()!;

        Assert.Equal((true, 99, 0), (RenderSettings.Fog, RenderSettings.FogEnd, RenderSettings.AmbientLight.G));
        Assert.Equal(("tower", 3), (level.GetElementDataById(5)?.name, level.GetElementDataById(5)?.position.Z));
        // Elements and paths have separate ids, so 5 finds an element but no path.
        Assert.Equal((6, null), (level.GetPathDataById(6)?.uniqueId, level.GetPathDataById(5)));
        level.Enabled = false;
        Assert.Equal((false, 50, 0.5f), (RenderSettings.Fog, RenderSettings.FogEnd, RenderSettings.AmbientLight.G));
    }

    [Fact]
    public void ALevelInATemplateIsWrittenAsItIsRead()
    {
        RenderSettings.FogStart = 7.5f;
        XLevelData level = new SceneObject("level").Add<XLevelData>(), read = new SceneObject("read").Add<XLevelData>();
        (level.levelSceneName, level.fogMode, level.fogColor, level.fogDesity) = ("valley", FogMode.Exponential, new(0.1f, 0.2f, 0.3f), 1e-5f);
        var written = new XElement("Level");
        level.WriteToXml(written);
        // The XML comes from a level that was given no elements. Reading it must leave this one in
        // place.
        read.elementsData = [new() { uniqueId = 4 }];

        read.ReadFromXml(written);

        Assert.Single(read.elementsData);
        // The old scene name must be replaced, not added to: an XML element can't hold the same
        // attribute twice.
        var again = new XElement("Level", new XAttribute("sceneName", "stale"));
        read.WriteToXml(again);
        // Compared as text, so the order of the attributes counts as well. The tiny fog density
        // shows that a number with an exponent survives the trip.
        Assert.Equal($"{written}", $"{again}");
        Assert.Equal(("valley", FogMode.Exponential, 0.2f, 1e-5f), (read.levelSceneName, read.fogMode, read.fogColor.G, read.fogDesity));
    }

    [Fact]
    public void ShapesAreTakenAsTheyStand()
    {
        var sceneObject = new SceneObject("wall") { Position = new(10, 0, 0), Forward = Vector3.Right };
        BoxCollider box = sceneObject.Add<BoxCollider>();
        (box.Center, box.Size) = (new(0, 1, 0), new(2, 3, 4));
        var element = new XElementData();

        element.AddCollideInfo(box);
        element.AddBoundsInfo(new(new(1, 1, 1), new(2, 2, 2)));

        // The box's centre moves with its object, from (0, 1, 0) to (10, 1, 0), but its size isn't
        // turned although the object faces right. Bounds are given by half their size, so 2
        // becomes 4.
        Assert.Equal(["(10, 1, 0) (2, 3, 4)", "(1, 1, 1) (4, 4, 4)"], element.mCollideInfo.Select(shape => $"{shape.centerPosition} {shape.size}"));
    }

    [Fact]
    public void TheSceneryHasItsShapes()
    {
        XLevelDataXML level = XLevelDataXML.Read(
            """
            <Level><Map><Scene count="2" name="shape" minCameraX="0" maxCameraX="0" minCameraZ="0" maxCameraZ="0" minCameraY="0" maxCameraY="0">
              <C position="1,0,0" rotate="0,90,0" scale="2,2,2"/><C position="5,0,0"/>
            </Scene></Map></Level>
            """);

        // Shapes take the scene's name, and one without a rotation gets 0. The angle is printed
        // without decimals to hide rounding errors.
        Assert.Equal(["shape 1 90", "shape 5 0"], level.CreateCollideObjects().Select(shape => $"{shape.Name} {shape.Position.X} {shape.Euler.Y:0}"));
    }
}
