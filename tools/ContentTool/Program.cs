using System.Diagnostics;
using ContentTool;

if (args is not [var sources, var target])
{
    Console.Error.WriteLine("ContentTool SOURCES TARGET: makes the game's content in the folder TARGET.");
    return 1;
}

try
{
    var watch = Stopwatch.StartNew();
    var recipes = typeof(Recipe).Assembly.GetTypes().Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Recipe)));
    Parallel.ForEach(recipes, recipe => ((Recipe)Activator.CreateInstance(recipe)!).Make(sources).Save(target));
    Console.WriteLine($"Content made in {watch.Elapsed.TotalSeconds:0.0} s.");
    return 0;
}
catch (AggregateException failures) when (failures.InnerExceptions.All(static failure => failure is ContentException))
{
    // The build shows lines of this form among its errors.
    foreach (Exception failure in failures.InnerExceptions)
        Console.Error.WriteLine($"{sources} : error CONTENT: {failure.Message}");
    return 1;
}
