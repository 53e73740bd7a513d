// ProtoClasses ROOT OUTPUT FILE...: writes a C# file into OUTPUT for each .proto file, whose path is relative to ROOT.
using Google.Protobuf.Reflection;
using ProtoClasses;

string root = args[0], output = args[1];
string[] files = args[2..];

var schema = new FileDescriptorSet();
schema.AddImportPath(root);
foreach (string file in files)
    schema.Add(file.Replace('\\', '/'));
schema.Process();

var errors = schema.GetErrors();
foreach (var error in errors)
    Tell(Path.Combine(root, error.File), error.LineNumber, error.IsError ? "error" : "warning", error.Message);
if (errors.Any(error => error.IsError))
    return 1;

Directory.CreateDirectory(output);
var messages = new List<(uint, uint, string)>();
foreach (FileDescriptorProto file in schema.Files)
{
    string source = Path.Combine(root, file.Name);
    var comments = new Comments(File.ReadLines(source));
    messages.AddRange(comments.Addresses.Select(each => (each.Value.Category, each.Value.TypeId, $"{file.Package}.{each.Key}")));
    try
    {
        string name = file.Name.Replace('/', '.').Replace(".proto", ".cs");
        File.WriteAllText(Path.Combine(output, name), new ClassWriter(file, comments).Write());
    }
    catch (NotSupportedException unsupported)
    {
        Tell(source, 1, "error", unsupported.Message);
        return 1;
    }
}
File.WriteAllText(Path.Combine(output, "Address.cs"), AddressWriter.Write(messages));
return 0;

// In the form that the build shows as its own.
static void Tell(string file, int line, string kind, string message) =>
    Console.Error.WriteLine($"{file}({line}): {kind} PROTO: {message}");
