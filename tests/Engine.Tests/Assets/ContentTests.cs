/*
 * Checks how ids become assets, from the content folder and from zip bundles, and what happens to
 * files that are damaged, too large or too deeply nested. Tests write their files with Content,
 * which restarts the game, and only then open bundles, whose bytes Pack builds in memory. Failed
 * loads mostly show twice: as a null or missing asset, and as a logged problem that the test has
 * to take, since the base class fails it otherwise.
 */
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Text;

namespace Engine.Tests;

public class ContentTests : ContentTest
{
    [Theory]
    [InlineData("dat/units", "plain")]
    [InlineData("DAT/Units", "plain")]
    [InlineData("dat/units.json", "{}")]
    [InlineData("/dat/units", null)]
    [InlineData("dat/../dat/units", null)]
    [InlineData("../secret", null)]
    [InlineData("", null)]
    public void AnIdFindsOnlyFilesOfTheFolder(string id, string? text)
    {
        Content(("dat/units.txt", "plain"), ("dat/units.json", "{}"), ("dat/other.txt", ""));
        // This lies right beside the content folder, so "../secret" names a file that exists: the
        // null comes from refusing the path, not from a missing file.
        string secret = Path.Combine(Game.Folders.Content, "..", "secret.txt");
        File.WriteAllText(secret, "secret");

        // Without an extension the requested type decides between units.txt and units.json; with
        // one, the id names the exact file.
        Assert.Equal(text, Game.Content.Load<TextAsset>(id)?.Text);

        File.Delete(secret);
    }

    [Fact]
    public void AnAssetOfAnotherTypeIsNull()
    {
        Content(("a.json", """{"type": "Numbers", "values": [1, 2]}"""), ("b.json", """{"name": "b"}"""));

        // A file with a "type" is a data asset of that class, and one without is an object
        // template, so neither can stand in for the other.
        Assert.Null(Game.Content.Load<SceneObject>("a"));
        Assert.Null(Game.Content.Load<BundleManifest>("a"));
        Assert.Null(Game.Content.Load<Numbers>("b"));
        Assert.Equal(3, Game.Content.Load<Numbers>("a")!.Sum);
    }

    [Fact]
    public void UnloadingFreesOnlyUnreferencedAssets()
    {
        Content(("a.txt", "a"), ("b.txt", "b"));
        TextAsset held = Game.Content.Load<TextAsset>("a")!;
        WeakReference free = LoadAndForget("b");

        Game.Content.UnloadUnused();
        // UnloadUnused lets go of the assets, but only a collection shows whether anything else
        // still refers to them. The use of held further down keeps "a" reachable until then.
        GC.Collect();

        Assert.False(free.IsAlive);
        Assert.Same(held, Game.Content.Load<TextAsset>("a"));
        Assert.Equal("b", Game.Content.Load<TextAsset>("b")!.Text);

        // Not inlined, so that no register keeps the asset.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference LoadAndForget(string id) => new(Game.Content.Load<TextAsset>(id));
    }

    [Fact]
    public void AnAsyncLoadTakesAFrameForEachLargeFile()
    {
        Content(("a.json", """{"name": "a", "children": [{"from": "b"}]}""" + Padding), ("b.json", """{"name": "b"}""" + Padding));

        AssetLoad<SceneObject> load = Game.Content.LoadAsync<SceneObject>("a"), missing = Game.Content.LoadAsync<SceneObject>("c");

        // An id without a file is done at once, before any frame has run.
        Assert.True(missing.IsDone && missing.Asset is null);
        Frames();
        // The template "a" needs "b", which makes two files. Each is padded beyond what a frame
        // reads, so one frame brings the progress to 1 / 2.
        Assert.Equal((false, null, 0.5f), (load.IsDone, load.Asset, load.Progress));
        Frames();
        Assert.Equal((true, "b"), (load.IsDone, load.Asset!.Child(0).Name));
    }

    [Fact]
    public void BundlesReferToThemselvesThenToOthersThenToTheFolder()
    {
        Content(("colour.txt", "folder"), ("size.txt", "folder"));
        ContentBundle other = Bundle(("colour.txt", "other"), ("shape.txt", "other"));
        ContentBundle bundle = Bundle(
            ("prefabs/Hud.json", """{"components": [{"type": "Needs", "texts": ["colour", "shape", "size"]}]}"""),
            ("colour.txt", "own"),
            ("manifest.json", """{"type": "BundleManifest", "dependencies": {"a": ["b", "c"]}}"""));

        // The file is prefabs/Hud.json: a bundle finds it by its bare name in any case, and Load
        // takes the component from the template's root.
        Needs needs = bundle.Load<Needs>("hud")!;
        // "colour" exists in all three places, "shape" only in the other bundle and "size" only in
        // the folder, so the result shows the order of the search.
        Assert.Equal(["own", "other", "folder"], needs.Texts!.Select(text => text.Text));
        Assert.Equal(["b", "c"], bundle.Load<BundleManifest>("manifest")!.DependenciesOf("a"));
        Assert.Empty(bundle.Load<BundleManifest>("manifest")!.DependenciesOf("b"));
        Assert.Equal(3, bundle.LoadAll().Count);

        bundle.Destroy();
        other.Destroy();
        // Assets that are already loaded outlive their bundle, and so do the references of copies
        // made later.
        Assert.Equal("own", needs.Owner.Instantiate().Get<Needs>()!.Texts![0].Text);
    }

    /// <summary>
    /// The first case grows only in depth: t64 is refused with 64 templates, t0 to t63, above it.
    /// The second grows in size: t50 is one object, t49 has 1 + 4 = 5, t43 has 21,845 and t42 would
    /// have 87,381, which is too many.
    /// </summary>
    [Theory]
    [InlineData("""{"from": "NEXT"}""", 5000, "t64.json can't be read")]
    [InlineData("""{"children": [{"from": "NEXT"}, {"from": "NEXT"}, {"from": "NEXT"}, {"from": "NEXT"}]}""", 50, "t42.json can't be read")]
    public void TemplatesThatReuseOneAnotherEndlesslyAreRefused(string template, int count, string problem)
    {
        Content([.. Enumerable.Range(0, count).Select(i => ($"t{i}.json", template.Replace("NEXT", $"t{i + 1}"))), ($"t{count}.json", "{}")]);

        // Only the reuse that goes too far is left out, so the outermost template still loads.
        Assert.NotNull(Game.Content.Load<SceneObject>("t0"));

        Assert.StartsWith(problem, TakeProblems()[0]);
    }

    [Fact]
    public void AnInvalidBundleGivesNull()
    {
        Assert.Null(Game.Content.OpenBundle("icons", [1, 2, 3]));

        Assert.StartsWith("The content bundle icons is damaged", Assert.Single(TakeProblems()));
    }

    /// <summary>Bundles come from a server: a damaged file in one must not end the frame that reads ahead.</summary>
    [Fact]
    public void DamagedFilesInABundleAreLoggedAndTheRestLoads()
    {
        // The tag and the child's name are plain text here, but they are also ids of the bundle's
        // damaged files.
        Content(("own.json", """{"name": "own", "tag": "torn", "children": [{"name": "cut"}]}"""));
        byte[] bytes = Pack(("torn.json", "{}"), ("cut.json", """{"name": """), ("whole.txt", "whole"));
        // The head of the first file.
        bytes[0] ^= 1;
        // The list of files at the archive's end is intact, so the bundle opens, and the damage
        // shows only when torn.json itself is read.
        ContentBundle bundle = Game.Content.OpenBundle("test", bytes)!;

        AssetLoad<SceneObject> load = Game.Content.LoadAsync<SceneObject>("own");
        Frames();

        Assert.Equal("own", load.Asset!.Name);
        Assert.Equal("whole", Assert.IsType<TextAsset>(Assert.Single(bundle.LoadAll())).Text);
        // Sorted, because the order in which the files are read doesn't matter; what follows the
        // colon is the cause.
        Assert.Equal(["cut.json can't be read", "torn.json can't be read"], TakeProblems().Select(problem => problem.Split(':')[0]).Order());
    }

    /// <summary>What an archive says of a file's length may be a lie, in either direction.</summary>
    [Theory]
    [InlineData(1_500_000_000, null)]
    [InlineData(3, "aaa")]
    public void AFileInABundleInflatesNoFurtherThanItMay(int declaredLength, string? text)
    {
        Content();
        byte[] bytes = Pack(("big.txt", new string('a', 100_000)));
        const int lengthInDirectoryEntry = 24;
        // Changes the unpacked length in the archive's directory and leaves the data alone: a huge
        // length is refused with a problem, and one that is too small cuts the text off there
        // without any.
        BitConverter.TryWriteBytes(bytes.AsSpan(bytes.AsSpan().IndexOf("PK\x01\x02"u8) + lengthInDirectoryEntry), declaredLength);

        Assert.Equal(text, Game.Content.OpenBundle("test", bytes)!.Load<TextAsset>("big")?.Text);
        Assert.Equal(text is null, TakeProblems().Any(problem => problem.StartsWith("big.txt can't be read: It unpacks to")));
    }

    [Fact]
    public void TexturesThatTheMachineHasNoRoomForAreRefused()
    {
        // What is read before a file is decoded: its format, width and height.
        byte[] png = [0x89, .. "PNG\r\n\x1a\n"u8, 0, 0, 0, 13, .. "IHDR"u8, 0, 0, 0x10, 0, 0, 0, 0x10, 0];
        Directory.CreateDirectory(Path.Combine(Folder, "content"));
        for (int i = 1; i <= 17; i++)
            File.WriteAllBytes(Path.Combine(Folder, "content", $"{i}.png"), png);
        // Without files this writes nothing and only restarts the game on the folder filled above.
        Content();

        UseForAWhile();
        Texture?[] loaded = [.. Load(9, 9)];

        // Files 9 to 16 fit only if the room of the first eight was given back; 17 is one too
        // many. The array keeps its textures reachable up to the Destroy call, so the room stays
        // taken until then.
        Assert.Equal(8, loaded.OfType<Texture>().Count());
        Assert.StartsWith("17.png can't be read: With its 4096 × 4096 pixels", Assert.Single(TakeProblems()));
        Assert.Throws<InvalidDataException>(() => new Texture(png));
        Array.ForEach(loaded, static texture => texture?.Destroy());

        // The sequence is lazy: nothing loads until the caller spreads it into an array.
        static IEnumerable<Texture?> Load(int first, int count) => Enumerable.Range(first, count).Select(static i => Game.Content.Load<Texture>($"{i}"));

        // Not inlined, so that nothing refers to them afterwards, though they haven't been collected yet.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static void UseForAWhile()
        {
            Texture?[] used = [.. Load(1, 8)];
            Game.Content.UnloadUnused();
            // Reading the array after the unload keeps all eight textures reachable during it, so
            // they become garbage only when this method returns.
            Assert.DoesNotContain(null, used);
        }
    }

    private static ContentBundle Bundle(params (string Path, string Text)[] files) => Game.Content.OpenBundle("test", Pack(files))!;

    private static byte[] Pack(params (string Path, string Text)[] files)
    {
        var bytes = new MemoryStream();
        // The archive writes its directory when it is disposed, so the bytes are complete only
        // after this block. ToArray still works on the stream that is closed with it.
        using (var zip = new ZipArchive(bytes, ZipArchiveMode.Create))
        {
            foreach ((string path, string text) in files)
            {
                using Stream entry = zip.CreateEntry(path).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        }
        return bytes.ToArray();
    }

    private sealed class Numbers : DataAsset
    {
        public int[] Values = [];

        public int Sum { get; private set; }

        /// <summary>
        /// Runs after the fields are filled, or the sum of [1, 2] would be 0 instead of 3.
        /// </summary>
        protected override void OnLoaded() => Sum = Values.Sum();
    }

    private sealed class Needs : Component
    {
        /// <summary>
        /// The file gives ids here, and loading replaces them with the assets, in the same order.
        /// </summary>
        public TextAsset[]? Texts;
    }
}
