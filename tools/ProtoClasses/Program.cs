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
    Console.Error.WriteLine($"{Path.Combine(root, error.File)}({error.LineNumber},{error.ColumnNumber}): {(error.IsError ? "error" : "warning")} PROTO: {error.Message}");
if (errors.Any(error => error.IsError))
    return 1;

Directory.CreateDirectory(output);
var messages = new List<(uint, uint, string)>();
foreach (FileDescriptorProto file in schema.Files)
{
    var comments = new Comments(File.ReadLines(Path.Combine(root, file.Name)));
    messages.AddRange(comments.Addresses.Select(each => (each.Value.Category, each.Value.TypeId, $"{file.Package}.{each.Key}")));
    string name = file.Name.Replace('/', '.').Replace(".proto", ".cs");
    File.WriteAllText(Path.Combine(output, name), new ClassWriter(file, comments).Write());
}
File.WriteAllText(Path.Combine(output, "Address.cs"), AddressWriter.Write(messages));
return 0;
