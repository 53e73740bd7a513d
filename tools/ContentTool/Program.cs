/*
 * Runs one of three jobs, chosen by the first argument, and returns 0 on success or 1 on failure.
 * Making runs the recipes found by reflection and saves what each returns, checking adds the text
 * tables to the target and lists problems, and packing hands both folders to BundlePacker. Errors
 * go to the standard error stream, as does the usage text when the arguments fit no pattern.
 */
using System.Diagnostics;
using ContentTool;
using ContentTool.Checks;
using ContentTool.City;
using ContentTool.Texts;

switch (args)
{
    case ["make", var target, .. var chosen]:
        return Make(target, chosen);
    case ["check", var sources, var target]:
        return Check(sources, target);
    case ["pack", var sources, var target]:
        return Pack(sources, target);
    default:
        Console.Error.WriteLine("""
            ContentTool make TARGET [RECIPE...]   makes the game's content in the folder TARGET, or only what these recipes make
            ContentTool check SOURCES TARGET      adds the texts, and checks what people have written in the folder SOURCES
            ContentTool pack SOURCES TARGET       packs the content in SOURCES into bundles, for ./serve --content TARGET
            """);
        return 1;
}

static int Pack(string sources, string target)
{
    try
    {
        Console.WriteLine($"Packed as resource version {BundlePacker.Pack(sources, target)}.");
        return 0;
    }
    catch (Exception failure) when (failure is ContentException or IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(failure.Message);
        return 1;
    }
}

static int Make(string target, string[] chosen)
{
    var watch = Stopwatch.StartNew();
    int failures = 0;
    IEnumerable<Type> recipes = typeof(Recipe).Assembly.GetTypes().Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Recipe)));
    // Names in chosen must equal the class names, case included; with none given, every concrete
    // recipe runs.
    Parallel.ForEach(recipes.Where(recipe => chosen.Length == 0 || chosen.Contains(recipe.Name)), recipe =>
    {
        try
        {
            ((Recipe)Activator.CreateInstance(recipe)!).Make().Save(target);
        }
        catch (Exception e)
        {
            // Recipes can fail on several threads at once, so the count needs an atomic increment.
            Interlocked.Increment(ref failures);
            // A recipe that works in parallel itself, as MusicRecipe does, fails with an
            // AggregateException, whose first inner exception tells what went wrong.
            Exception cause = e is AggregateException { InnerExceptions: [var first, ..] } ? first : e;
            Console.Error.WriteLine($"{recipe.Name}: error CONTENT: {cause.Message}\n{cause}");
        }
    });
    Console.WriteLine($"Content made in {watch.Elapsed.TotalSeconds:0.0} s.");
    return failures == 0 ? 0 : 1;
}

static int Check(string sources, string target)
{
    List<ContentException> problems = [];
    try
    {
        var texts = new TextSource(new(sources, Path.Combine(sources, "texts.json")));
        problems.AddRange(ContentCheck.FindProblems(sources, target, texts));
        problems.AddRange(texts.FindMissing(CityPlan.Texts));
        // Problems that were only listed don't stop the saving and just turn the exit code to 1,
        // but a ContentException thrown before this line skips it.
        texts.MakeTables().Save(target);
    }
    catch (ContentException problem)
    {
        problems.Add(problem);
    }
    foreach (ContentException problem in problems)
        Console.Error.WriteLine(problem);
    return problems.Count == 0 ? 0 : 1;
}
