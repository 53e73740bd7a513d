/*
 * Encodes a filled sample of every contract and checks the bytes twice: by reading them back with
 * the codec, and by having protoc decode them with the .proto sources. The second test wraps all
 * samples in one message, so protoc runs only once. It needs protoc on the path and the source
 * tree above the test binaries.
 */
using System.Diagnostics;
using System.Text;
using Protocol;

namespace ProtocolTests;

/// <summary>Every contract of the schema, against our own codec and against the stock protobuf compiler.</summary>
public class AllContractsTests
{
    private static readonly string Sources = Path.Combine(Root(), "src", "Protocol");

    [Fact]
    public void EveryMemberSurvives()
    {
        foreach (Type type in Schema.Contracts)
        {
            byte[] bytes = Codec.Encode(Schema.Filled(type));
            Contract read = Schema.Create(type);
            Codec.Merge(bytes, read);
            // Fields that the contract does not know would be kept in the extension object, so
            // null means that each one found its member.
            Assert.Null(read.GetExtensionObject(createIfMissing: false));
            Assert.Equal(bytes, Codec.Encode(read));
        }
    }

    /// <summary>One message holds a sample of every contract; the .proto files must give back each name and value.</summary>
    [Fact]
    public void StockCompilerReadsWhatWeWrite()
    {
        var schema = new StringBuilder("syntax = \"proto2\";\n");
        foreach (string file in Directory.GetFiles(Sources, "*.proto", SearchOption.AllDirectories))
            schema.Append($"import \"{Path.GetRelativePath(Sources, file).Replace('\\', '/')}\";\n");
        schema.Append("message All {\n");
        var expected = new StringBuilder();
        using var bytes = new MemoryStream();
        for (int i = 0; i < Schema.Contracts.Length; i++)
        {
            Contract sample = Schema.Filled(Schema.Contracts[i]);
            // Name and number must agree in the schema, the expected text and the bytes: the first
            // contract is m1 with field number 1. Nested types are joined by + in .NET but by a
            // dot in protobuf.
            schema.Append($"optional {Schema.Contracts[i].FullName!.Replace('+', '.')} m{i + 1} = {i + 1};\n");
            expected.Append($"m{i + 1} {{\n");
            Schema.Print(sample, "  ", expected);
            expected.Append("}\n");
            bytes.Write(Block.Field(i + 1, Codec.Encode(sample)));
        }
        Assert.Equal(expected.ToString(), Decoded(schema.Append('}').ToString(), bytes.ToArray()));
    }

    private static string Decoded(string schema, byte[] message)
    {
        string folder = Directory.CreateTempSubdirectory("protocol-tests").FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "all.proto"), schema);
            var start = new ProcessStartInfo("protoc", ["-I", Sources, "-I", folder, "--decode=All", "all.proto"])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            };
            using Process protoc = Process.Start(start)!;
            // Both outputs are read from the start, because protoc would stall on a full pipe
            // while we are still writing or waiting.
            Task<string> text = protoc.StandardOutput.ReadToEndAsync(), errors = protoc.StandardError.ReadToEndAsync();
            try
            {
                using Stream input = protoc.StandardInput.BaseStream;
                // Leaving this block closes the input. Without that protoc would wait for more and
                // WaitForExit would not return.
                input.Write(message);
            }
            catch (IOException)
            {
                // It refused the schema and reads no further: its errors tell why.
            }
            protoc.WaitForExit();
            Assert.True(protoc.ExitCode == 0, errors.Result);
            return text.Result;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static string Root()
    {
        string? folder = AppContext.BaseDirectory;
        // Climbs from the test binaries to the folder with the solution file. If there is none,
        // the folder becomes null above the root and Path.Combine throws.
        while (!File.Exists(Path.Combine(folder!, "Tarsk.slnx")))
            folder = Path.GetDirectoryName(folder);
        return folder!;
    }
}
