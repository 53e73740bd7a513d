/*
 * Covers the way of a level from XML to the data of a battle, and back through the writers.
 * XLevelDataXML.Read parses a document and throws InvalidDataException for what it can't accept;
 * CreateOrvLevelData then makes the level, leaving out path data that fits nowhere. The constants
 * are sections that tests put together, and the helper Read wraps them in a complete document. A
 * test that wants a level has to include Ground, because the conversion refuses a document without
 * it.
 */
using System.Xml.Linq;
using ContentTool.Levels;
using Engine;

namespace Orvane.Tests.Battle.Levels;

public class XLevelDataXMLTests
{
    /// <summary>
    /// Mixes spellings that must all be understood: True beside false, and a vector in parentheses
    /// with spaces. The rotation has two numbers only, and the test expects a forward of zero for
    /// it.
    /// </summary>
    private const string Element =
        """
        uniqueId="11" elementType="2" tableId="3001" activeWhenInitial="True" position="(30.50, 0, -16)" rotation="1,0"
        Team="3" isGlobal="false" isFloatInBeginning="False"
        """;

    /// <summary>
    /// The first sub space has a fifth number, which is ignored, and both share UID 11, so they end
    /// up in one list in document order. The empty EditorWidth is read as -1.
    /// </summary>
    private const string Ground =
        """
        <LevelQuadSpace>
          <RootSpace RootRect="30,20,60,40" Height="0" UID="7" Mask="5" EditorWidth="" EditorHeight="25"/>
          <SubSpaces><S RootRect="1,2,3,4,9" Height="1" UID="11"/><S RootRect="5,6,7,8" Height="2" UID="11"/></SubSpaces>
        </LevelQuadSpace>
        """;

    /// <summary>
    /// The point stands before its group and its team, so the order in the document can't matter.
    /// The group's position has three decimals, which the writer must keep although it writes a
    /// point's position with two.
    /// </summary>
    private const string Paths =
        """
        <PathPoints point_count="1" group_count="1" team_count="1">
          <PathPoint uniqueId="9" team="1" group="0" position="12,0.5,0"/><PathGroup team="1" group="0" position="12.345,0,1"/>
          <PathTeam team="1" tag="mob"/>
        </PathPoints>
        """;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABattleGetsWhatTheDocumentSays(bool isWrittenAgain)
    {
        XLevelDataXML document = Read(
            $"""
            <LevelElements count="3"><E {Element}><Collide center="1,2,3" size="4,5,6"/><Other/></E></LevelElements>
            {Ground}{Paths}<Events file="events"/>
            <BattleLine><P id="999" position="1,0,0"/><P id="999" position="2,0,0"/></BattleLine>
            <Slots><Other/><Slot UID="11"><N Pos="29,0,14.5" Forward="1,0,0"/><N Pos="29,0,16" Forward="1,0,0"/></Slot></Slots>
            <Tracks><T Dis="9" Bothway="True"><P><N Pos="1,0,0"/></P><!-- bend --><P><N Pos="2,0,0"/><N Pos="3,0,0"/></P></T></Tracks>
            <Scene count="1" name="shape" AStar="graph" minCameraX="1" maxCameraX="2" minCameraZ="3" maxCameraZ="4"
              minCameraY="5" maxCameraY="6"><C size="1,2,3"/></Scene>
            <Unknown/>
            """);
        // The second run reads what the writer made of the document. Both runs share the
        // assertions below, so a value that the writer loses or changes fails here.
        if (isWrittenAgain)
            document = XLevelDataXML.Read(LevelWriter.Write(document));

        OrvLevelData level = document.CreateOrvLevelData();

        OrvElementData element = level.GetElementDataByUId(11)!;
        Assert.Equal((3001, 3, OrvElementData.ElementType.Defense), (element.tableId, element.teamId, element.elementType));
        Assert.Equal((new Vector3(30.5f, 0, -16), Vector3.Zero), (element.position, element.forward));
        Assert.Equal(new Vector3(4, 5, 6), document.GetElementDataById(11)!.mCollideInfo.Single().size);
        Assert.Equal((60, 7, 5), ((int)level.RootSpace.RootRect.Width, level.RootSpace.UID, document.LevelSpaceMask));
        Assert.Equal((-1, 25), (document.LevelSpaceEditorWidth, document.LevelSpaceEditorHeight));
        Assert.Equal([4, 8], level.SpaceMap[11].Select(space => (int)space.RootRect.Height));
        // Two lines have the id 999; the first one stays.
        Assert.Equal(1, level.mLevelBattleLines[999].X);
        Assert.Equal([14.5f, 16], level.SlotNode[11].Select(place => place.Pos.Z));
        // A track that goes both ways becomes two paths, the second reversed. The nodes of all its
        // P entries are joined, and the comment between them is skipped.
        Assert.Equal(["1 2 3", "3 2 1"], level.TarckPaths.Select(track => string.Join(' ', track.Path.Select(point => point.X))));
        Assert.Equal((1, 6), (level.MinCameraX, level.MaxCameraY));
        OrvPathGroupData group = level.mLevelPathDatas[1].pathgroups.Single();
        Assert.Equal((12.345f, 12), (group.groupPosition.X, group.points.Single().worldPosition.X));
        Assert.Equal("mob graph events", $"{level.mLevelPathDatas[1].unitTag} {document.AstarFile} {document.EventsFile}");
        // The shape has no name of its own and gets that of the Scene.
        Assert.Equal(("shape", new Vector3(1, 2, 3)), (document.collideObjects[0].name, document.collideObjects[0].size));
    }

    [Fact]
    public void PathDataThatFitsNowhereIsLeftOut()
    {
        // The counts are higher than the number of entries, which is accepted here; a total of 0
        // with one entry is refused, as ADamagedDocumentSaysWhatIsWrong shows.
        XLevelDataXML document = Read(
            $"""
            {Ground}
            <PathPoints point_count="9" group_count="9" team_count="9">
              <PathPoint uniqueId="1" team="1" group="1" position="1,0,0"/><PathGroup team="1" group="0"/>
              <PathPoint uniqueId="2" team="2" group="0" position="2,0,0"/><PathGroup team="2" group="0"/>
              <PathPoint uniqueId="3" team="1" group="7" position="3,0,0"/><PathGroup team="1" group="1"/>
              <PathTeam team="1" tag="mob"/><PathTeam team="1" tag="late"/><PathGroup team="1" group="1"/><Other/>
            </PathPoints>
            """);
        using LogCapture log = Log.Capture();

        OrvPathTeamData path = document.CreateOrvLevelData().mLevelPathDatas[1];

        // The second PathTeam of team 1 is dropped without a message: the first tag stays, and the
        // problems below don't mention it.
        Assert.Equal(("mob", "0 1"), (path.unitTag, string.Join(' ', path.groupids)));
        // Point 1 lands in group 1 although it comes before that group in the document.
        Assert.Equal([0, 1], path.pathgroups.Select(group => group.points.Count));
        // The order shows how the conversion goes: groups are all placed before the first point,
        // so both problems with groups come first.
        Assert.Equal(
            ["wrong PathGroupData ! have no team id", "Team 1 has the path group 1 twice",
             "wrong path point! have no team", "wrong path point! have no group"],
            log.Problems);
    }

    [Fact]
    public void TwoBattlesOnALevelDontShareItsCover()
    {
        // The N has no attributes and is still read as a place. If both levels got the same
        // object, what one battle changes on it would show in the next.
        XLevelDataXML document = Read($"""{Ground}<Slots><Slot UID="11"><N/></Slot></Slots>""");

        Assert.NotSame(document.CreateOrvLevelData().SlotNode[11][0], document.CreateOrvLevelData().SlotNode[11][0]);
    }

    /// <summary>
    /// The second case has no count and gets as far as the missing uniqueId, so a count may be left
    /// out. In the third a comment among the elements is refused, while the one in Tracks above is
    /// skipped.
    /// </summary>
    [Theory]
    [InlineData("<LevelElements count='1'><E uniqueId='1'/></LevelElements>", "\"elementType\" of <E>")]
    [InlineData("<LevelElements><E/></LevelElements>", "\"uniqueId\" of <E>")]
    [InlineData("<LevelElements count='1'><!-- --></LevelElements>", "besides its entries")]
    [InlineData("<PathPoints point_count='0' group_count='0' team_count='0'><PathTeam team='1'/></PathPoints>", "1 entries, not 0")]
    [InlineData("<BattleLine><P id='1' position='1,x,3'/></BattleLine>", "\"x\" is no number")]
    [InlineData("<LevelQuadSpace><SubSpaces><S UID='1' RootRect='1,2,3' Height='1'/></SubSpaces></LevelQuadSpace>", "no rectangle")]
    [InlineData("<Slots><Slot UID='1'/><Slot UID='1'/></Slots>", "1")]
    [InlineData("<Slots>", "Slots")]
    [InlineData("&file;", "file")]
    [InlineData("<Slots>DEEP</Slots>", "nested")]
    public void ADamagedDocumentSaysWhatIsWrong(string sections, string expected)
    {
        // Deep enough to freeze the client for seconds.
        string deep = string.Concat(Enumerable.Repeat("<x>", 80_000).Concat(Enumerable.Repeat("</x>", 80_000)));
        // Errors of the XML parser, as for the unclosed Slots or the undeclared entity, must
        // arrive as InvalidDataException too: DamagedLevelTests lets no other exception pass.
        Assert.Contains(expected, Assert.Throws<InvalidDataException>(() => Read(sections.Replace("DEEP", deep))).Message);
    }

    /// <summary>
    /// An entity could pull the text of a local file into the level. This goes past the helper,
    /// since a document type has to stand before the root element that the helper writes.
    /// </summary>
    [Fact]
    public void DocumentTypesAreRefused() => Assert.Throws<InvalidDataException>(
        () => XLevelDataXML.Read("""<!DOCTYPE Level [<!ENTITY file SYSTEM "/etc/hostname">]><Level><Map levelName="&file;"/></Level>"""));

    [Fact]
    public void ALevelWithoutGroundIsNoBattleField() =>
        Assert.Throws<InvalidDataException>(() => Read("").CreateOrvLevelData());

    [Fact]
    public void ElementsAndPointsAreWrittenAsTheyAreRead()
    {
        // Values that are easily lost: an ampersand to escape, a position of 1e-6 that two
        // decimals would turn into 0, and a size of 3.456, which may come back as 3.46.
        var element = new XElementData
        {
            uniqueId = 4,
            name = "gate & wall",
            position = new(1.25f, 0, 1e-6f),
            activeWhenInitial = true,
            teamId = 2,
            linkedElementsUID = [3, 7, 9],
            mCollideInfo = { new() { size = new(1, 2, 3.456f) } },
        };
        var point = new XPathPointData { uniqueId = 5, pathGroup = 2, team = 3, worldPosition = new(1, 2, -3.25f) };
        XElement elementEntry = new("E"), pointEntry = new("P");
        element.WriteToXml(elementEntry);
        point.WriteToXml(pointEntry);

        Assert.Equal("3,7,9", elementEntry.Attribute("linkedElementsUID")!.Value);
        Assert.Equal("(1.00, 2.00, -3.25)", pointEntry.Attribute("position")!.Value);
        XElementData read = new();
        read.ReadFromXml(elementEntry);
        Assert.Equal((4, "gate & wall", 2, true), (read.uniqueId, read.name, read.teamId, read.activeWhenInitial));
        Assert.Equal((1.25f, 1e-6f, 3.46f), (read.position.X, read.position.Z, read.mCollideInfo[0].size.Z));
        string written = $"{elementEntry}{pointEntry}";
        element.WriteToXml(elementEntry);
        point.WriteToXml(pointEntry);
        // Writing to the same entries once more must replace what is there. Appending would leave
        // a second Collide in the element.
        Assert.Equal(written, $"{elementEntry}{pointEntry}");
        XPathPointData readPoint = new();
        readPoint.ReadFromXml(pointEntry);
        Assert.Equal((5, 2, 3, -3.25f), (readPoint.uniqueId, readPoint.pathGroup, readPoint.team, readPoint.worldPosition.Z));
    }

    /// <summary>
    /// The second, empty Map is there to be ignored: were it to replace the first, the sections
    /// would be lost.
    /// </summary>
    private static XLevelDataXML Read(string sections) => XLevelDataXML.Read($"<Level><Map>{sections}</Map><Map/></Level>");
}
