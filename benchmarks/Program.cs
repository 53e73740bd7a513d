/*
 * Runs a single special mode when the arguments name one, and otherwise measures the machine's
 * reference and then, in order of name, each subject whose figures were asked for.
 */
using Benchmarks;

if (args is [FirstMessage.Argument, var envelope])
{
    FirstMessage.Read(envelope);
    return;
}

if (args is [EmptyWindow.Argument])
{
    EmptyWindow.Run();
    return;
}

string wanted = args.FirstOrDefault("");
var report = new Report(wanted);

MachineReference.Measure(report);
// Subjects are found by reflection and need a parameterless constructor. It runs for unwanted ones
// too, since the name is read from the instance.
var subjects = typeof(ISubject).Assembly.GetTypes()
    .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(ISubject)))
    .Select(type => (ISubject)Activator.CreateInstance(type)!)
    .OrderBy(subject => subject.Name, StringComparer.Ordinal);
foreach (ISubject subject in subjects.Where(subject => report.Wants(subject.Name)))
    subject.Measure(report);
