/*
 * Builds a large map answer from a fixed seed, so that each call gives the same content. Create
 * adds the blocks, then deals the entries out among them; Entry draws a kind, and Home, Field or
 * Monster fills the matching part and returns its type. One Random passes through all of them, so
 * an added, removed or moved draw changes the values after it.
 */
using ProtoMsg;

namespace Benchmarks;

/// <summary>What the server sends when a player looks at a crowded part of the map: nine blocks with 300 entries.</summary>
public static class MapAnswer
{
    private const int Entries = 300;
    /// <summary>
    /// Three runs of three neighbours, each run 22 after the one before.
    /// </summary>
    private static readonly uint[] Blocks = [217, 218, 219, 239, 240, 241, 261, 262, 263];
    /// <summary>
    /// Some names are not ASCII and take more bytes than letters in UTF-8: "北風" has two characters
    /// and six bytes.
    /// </summary>
    private static readonly string[] Names = ["Aldric", "Night Fox", "Сокол", "北風", "Mira the Third"];

    public static PosISceneEntrysInfoResponse Create()
    {
        var random = new Random(14);
        var answer = new PosISceneEntrysInfoResponse();
        foreach (uint block in Blocks)
            answer.entry.Add(new PosIEntrysInfo { posI = block, syncIndex = (uint)random.Next(100_000) });
        // Goes round the blocks, which must all be there by now. 300 = 9 * 33 + 3, so the first
        // three get 34 entries and the others 33.
        for (int i = 0; i < Entries; i++)
            answer.entry[i % Blocks.Length].entrys.Add(Entry(random));
        return answer;
    }

    private static SEntryData Entry(Random random)
    {
        var entry = new SEntryData
        {
            data = new SEntryBaseData
            {
                uid = (ulong)random.NextInt64(1L << 40),
                pos = new Position { x = (uint)random.Next(352), y = (uint)random.Next(352) },
            },
        };
        // Both 2 and 3 give a home, so about half of the entries are homes, a quarter monsters and
        // a quarter fields.
        SceneEntryType kind = random.Next(4) switch
        {
            0 => Monster(entry, random),
            1 => Field(entry, random),
            _ => Home(entry, random),
        };
        // Taken from the method that filled the entry, so the type and the part that is set agree.
        entry.data.entryType = (uint)kind;
        return entry;
    }

    private static SceneEntryType Home(SEntryData entry, Random random)
    {
        entry.home = new SEntryHome
        {
            charid = (uint)random.Next(1, 5_000_000),
            name = Name(random),
            homelvl = (uint)random.Next(1, 31),
            pkvalue = (ulong)random.Next(1_000, 90_000_000),
            guildId = (uint)random.Next(1, 9_000),
            hasShield = random.Next(2) == 0,
            nationality = (uint)random.Next(200),
            skin = (uint)random.Next(3),
        };
        // Reads the guild's number from the home, which must therefore be filled first.
        entry.ownerguild = new OwnerGuildInfo
        {
            guildid = entry.home.guildId,
            guildname = Name(random),
            guildbanner = "ABC",
            guildbadge = 12,
            guildlang = 1,
        };
        return SceneEntryType.SceneEntryType_Home;
    }

    private static SceneEntryType Field(SEntryData entry, Random random)
    {
        // The upper bound of Next is left out: levels go from 1 to 8.
        entry.res = new SEntryResource { level = (uint)random.Next(1, 9), num = (uint)random.Next(1_000_000) };
        return SceneEntryType.SceneEntryType_ResIron;
    }

    private static SceneEntryType Monster(SEntryData entry, Random random)
    {
        entry.monster = new SEntryMonster { level = (uint)random.Next(1, 31), numMax = 5_000, formation = new ArmyFormList() };
        for (int i = 0; i < 9; i++)
            entry.monster.formation.form.Add((uint)random.Next(400));
        return SceneEntryType.SceneEntryType_Monster;
    }

    private static string Name(Random random) => Names[random.Next(Names.Length)];
}
