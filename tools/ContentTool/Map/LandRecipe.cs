/*
 * Writes the files that make up the map's land. Make collects pictures, meshes and JSON assets in
 * one ContentFiles and returns it. Obstacles refer to their models by number: AddDecoration lists
 * the fixed pieces as four corners, two edges and then the kinds, and AddObstacleTree numbers
 * obstacles from FirstObstacleType in the same order. The blocked tiles are written separately,
 * from the same ObstacleLayout, so what is seen and what blocks agree.
 */
using System.Text.Json.Nodes;
using ContentTool.Models;
using Engine;
using Qorlith;
using Kind = ContentTool.Map.ObstacleLayout.Kind;

namespace ContentTool.Map;

/// <summary>The land of the world map: ground, decoration, obstacles, walls, and which tiles they block.</summary>
public sealed class LandRecipe : Recipe
{
    private const string Folder = "WorldTerrain/";
    private const string Models = Folder + "land/";

    /// <summary>The fixed pieces before it are the world's four corners and two edges.</summary>
    private const int FirstObstacleType = 6;

    /// <summary>The lowest quality keeps a quarter of a decoration batch.</summary>
    private const int QualityReserve = 4;

    private readonly ContentFiles made = new();

    /// <summary>
    /// Each use makes a new writer over the same files and folder, so what must last between calls
    /// belongs in made.
    /// </summary>
    private ModelWriter Writer => new(made, Models);

    public override ContentFiles Make()
    {
        made.Add(Models + "map", ".png", GroundMap.Draw().ToPng());
        made.Add(Folder + "markers", ".png", MarkerPictures.Atlas().ToPng());
        made.Add(Folder + "selection", ".png", MarkerPictures.Selection().ToPng());
        // The chunk's mesh does not pass through Sculpt, so it keeps the plain white vertex
        // colours that GroundMap gives it.
        Writer.Thing("chunk", GroundMap.Chunk());
        Writer.Save("arena-wall", Writer.Thing("arena-wall", Sculpt(WallModels.Arena)));
        AddDecoration();
        AddObstacleTree();
        AddBlockInfo("WorldBlockInfo", ObstacleLayout.Blocks);
        foreach (string arena in (string[])["WorldBlockInfo_moba", "WorldBlockInfo_moba_guild"])
            AddBlockInfo(arena, static (x, y) => ObstacleLayout.Blocks(x, y) || MapGrid.IsArenaWall(x, y));
        return made;
    }

    /// <summary>A model that darkens towards the ground, as fake ambient occlusion.</summary>
    private static Mesh Sculpt(Action<Sculptor> build)
    {
        // The model must be built before the loop, which reads its heights and colours. A vertex
        // at height 0 keeps 0.88 of its light, one at 1.5 keeps 0.94, and one at 3 all of it.
        var s = new Sculptor();
        build(s);
        for (int i = 0; i < s.Mesh.Colors.Count; i++)
            s.Mesh.Colors[i] = s.Mesh.Colors[i].Lit(Maths.Lerp(0.88f, 1, s.Mesh.Positions[i].Y / 3));
        return MapPalette.Apply(s.Finish(""));
    }

    private static JsonNode ToJson(TerrainSpriteData sprite) => new JsonObject
    {
        ["posIndex"] = sprite.posIndex,
        ["count"] = sprite.count,
        ["localIndex"] = sprite.localIndex,
        ["wPos"] = ModelWriter.Numbers(sprite.wPos),
        ["Color"] = ModelWriter.Numbers(sprite.Color.R, sprite.Color.G, sprite.Color.B, sprite.Color.A),
        ["prototypeIndex"] = sprite.prototypeIndex,
        ["scale"] = MathF.Round(sprite.scale, 3),
    };

    private static JsonNode ToJson(WorldObject obstacle) => new JsonObject
    {
        ["id"] = obstacle.id,
        ["width"] = obstacle.width,
        ["height"] = obstacle.height,
        ["x"] = obstacle.x,
        ["y"] = obstacle.y,
    };

    private void AddDecoration()
    {
        // A ring of chunks is three wide, and the seam has a row of tiles on either side.
        const int EdgePieces = 2 * 3 * ObstacleLayout.ChunkTiles;
        // Scattered once, because both the sprite list and the count for each prototype are taken
        // from it.
        TerrainSpriteData[] sprites = DecorationPlan.Scatter();
        // The mesh is written once here. The four corners below are clones of the node, since a
        // JsonNode can have only one parent.
        JsonNode corner = Prototype("corner", WallModels.Corner, 1);
        Add("decoration", new()
        {
            ["type"] = "TerrainSpriteFactory",
            ["Sprites"] = new JsonArray([.. sprites.Select(ToJson)]),
            ["SpriteMeshs"] = new JsonArray([.. DecorationPlan.Prototypes.Select((plant, index) =>
                Prototype(plant.Name, plant.Build, sprites.Count(sprite => sprite.prototypeIndex == index), "plants", QualityReserve))]),
            ["FixedSpriteMeshs"] = new JsonArray(
            [
                .. Enumerable.Range(0, 4).Select(_ => corner.DeepClone()),
                Prototype("edge-x", WallModels.Wall, EdgePieces),
                Prototype("edge-z", static s => s.At(default, 90, WallModels.Wall), EdgePieces),
                .. Enum.GetValues<Kind>().Select(kind =>
                    Prototype(kind.ToString(), s => new ObstacleModels(kind, s).Build(), ObstacleLayout.MostOf(kind))),
            ]),
        });
    }

    /// <summary>
    /// Also writes the mesh, so a call is more than a description. The limits follow from the
    /// count: 50 pieces with a reserve of 4 give 200, and with 100 vertices each, 20000 vertices.
    /// </summary>
    private JsonNode Prototype(string name, Action<Sculptor> build, int count, string material = "paint", int reserve = 1)
    {
        Mesh mesh = Sculpt(build);
        Writer.Thing(name, mesh);
        return new JsonObject
        {
            ["mesh"] = Models + name,
            ["mat"] = Models + material,
            ["castShadow"] = true,
            ["maxNumInChunk"] = count * reserve,
            ["maxVCount"] = count * reserve * mesh.Positions.Count,
        };
    }

    private void AddObstacleTree()
    {
        // The id is an index into FixedSpriteMeshs, which lists the kinds by rising value, so
        // their values must run from 0 without gaps. The casts to byte and short do not check by
        // default: a position beyond 32767 would wrap silently.
        WorldObject[] objects =
        [
            .. ObstacleLayout.Obstacles.Select(static obstacle => new WorldObject(
                (byte)(FirstObstacleType + obstacle.Kind), (byte)obstacle.Size, (byte)obstacle.Size,
                (short)(obstacle.X * MapGrid.Tile), (short)(obstacle.Y * MapGrid.Tile))),
        ];
        // Comes before the array is written, so the JSON holds the objects as this call leaves
        // them.
        ObjectTree.Build(objects);
        // Sizes are in tiles and are turned into world units here. Width and height are equal for
        // each obstacle, so one number serves both axes. Max throws if there are no obstacles.
        int largest = objects.Max(static obstacle => obstacle.width) * MapGrid.Tile;
        Add("obstacles", new()
        {
            ["type"] = "World3D",
            ["size"] = ObstacleLayout.WorldSize,
            ["tileSize"] = MapGrid.Tile,
            ["maxObjectSize"] = new JsonArray(largest, largest),
            ["objects"] = new JsonArray([.. objects.Select(ToJson)]),
        });
    }

    private void AddBlockInfo(string id, Func<int, int, bool> blocks)
    {
        // An entry packs the terrain mark above two places of 9 bits each, so a place must stay
        // below 512. Both places count back from Last: the tile (Last - 2, Last - 3) becomes
        // 262144 + 2 * 512 + 3 = 263171.
        const int Last = ObstacleLayout.WorldSize - 1, PlaceBits = 9, Terrain = 1;
        var entries = new JsonArray();
        // The outermost ring of tiles is left out, whatever blocks says of it.
        for (int x = 1; x < Last; x++)
        {
            for (int y = 1; y < Last; y++)
            {
                if (blocks(x, y))
                    entries.Add(Terrain << 2 * PlaceBits | (Last - x) << PlaceBits | Last - y);
            }
        }
        var info = new JsonObject { ["type"] = "WorldBlockInfo", ["worldSize"] = ObstacleLayout.WorldSize, ["isOccupied_rawData"] = entries };
        // Added under the bare id, without the folder that Add puts in front.
        made.Add(id, ".json", info.ToJsonString());
    }

    private void Add(string name, JsonObject asset) => made.Add(Folder + name, ".json", asset.ToJsonString());
}
