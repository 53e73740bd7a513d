/*
 * Gives the script tests a C# object to work on, with fields, properties, an event, delegates,
 * overloads, generic methods and conversions. The methods mostly return a text or value that shows
 * which overload ran and what arrived, so tests can compare it directly. Main is the shared
 * instance that scripts and tests both change, and its starting values are part of the expected
 * results. Do, Ring, Raise and CountFailures call back into whatever a script has handed over.
 */
namespace Engine.Tests;

/// <summary>One member of each kind that scripts may meet.</summary>
public class Playground
{
    public const int Limit = 7;

    public static Playground Main = new();
    public static ScriptState? Scripts;

    public int Number;
    public readonly int Fixed = 4;
    public Action? Callback;
    public Func<int, string, int>? Question;
    public Anything? Loose;
    public List<string> Names = ["a", "b"];

    public delegate void Anything(byte[] bytes, Vector3 position, SceneObject? sceneObject, long big, Mood mood);

    public event Action<int>? Changed;

    public enum Mood : byte
    {
        Calm,
        /// <summary>
        /// Far from the value before it and above 127, so a conversion through a position or a
        /// signed byte would not give 200.
        /// </summary>
        Wild = 200,
    }

    public string Text { get; set; } = "";
    public int ReadOnly => Number + 1;
    public Corner Corner { get; set; }
    public Dictionary<string, int> Scores { get; } = new() { ["ann"] = 3 };
    public static int Count { get; set; }

    /// <summary>
    /// Teaches the scripts to treat a Share as a plain number: 2.5 becomes 250 percent and comes
    /// back as 2.5. As a static constructor it runs once, before the first use of the class.
    /// </summary>
    static Playground() =>
        ScriptState.AddNumber(static number => new Share((int)(number * 100)), static share => share.Percent / 100.0);

    public Playground()
    {
    }

    public Playground(int number, string text) => (Number, Text) = (number, text);

    /// <summary>
    /// The overloads compete for the same script values, and the word in front of the result tells
    /// which one was chosen.
    /// </summary>
    public string Pick(int number) => $"int {number}";
    public string Pick(uint number) => $"uint {number}";
    public string Pick(double number) => $"double {number}";
    public string Pick(string text) => $"string {text}";
    public string Pick(SceneObject sceneObject) => $"object {sceneObject.Name}";
    public string Pick(Vector3 position) => $"vector {position.Z}";
    public string Pick(int first, int second) => $"two {first} {second}";
    public string Pick(string text, params object[] rest) => $"rest {text} {string.Join('|', rest)}";

    public string OnlyUnsigned(uint number) => $"{number}";
    public string Bytes(byte[] bytes) => Convert.ToHexString(bytes);
    public byte[] Reverse(byte[] bytes) => [.. bytes.Reverse()];
    public string Join(string between, params string[] texts) => string.Join(between, texts);
    public string Optional(string text, int times = 2, string? end = null) => $"{string.Concat(Enumerable.Repeat(text, times))}{end}";
    /// <summary>
    /// Has a return value, an out and a ref parameter together, so a script gets three results.
    /// </summary>
    public bool Halve(int number, out int half, ref string note)
    {
        half = number / 2;
        note += "!";
        return number % 2 == 0;
    }

    /// <summary>
    /// Shares its name with the method below. A script selects this one by passing a class as the
    /// first argument.
    /// </summary>
    public string KindOf<T>(string prefix) => prefix + typeof(T).Name;
    public string KindOf(object? value) => value?.GetType().Name ?? "none";
    public float Sum(List<float> numbers) => numbers.Sum();
    public string Pairs(Dictionary<string, int> pairs) => string.Join(',', pairs.OrderBy(pair => pair.Key).Select(pair => $"{pair.Key}{pair.Value}"));
    /// <summary>
    /// Counts from 10, so a value can't be confused with its index: Row(3) is 10, 11, 12.
    /// </summary>
    public int[] Row(int count) => [.. Enumerable.Range(10, count)];
    public Vector3 Middle(Vector3 a, Vector3 b) => Vector3.Lerp(a, b, 0.5f);
    public Color? Paint(Color? color) => color;
    public Mood Change(Mood mood) => mood == Mood.Wild ? Mood.Calm : Mood.Wild;
    public Share Half(Share whole) => new(whole.Percent / 2);
    /// <summary>
    /// Hands out an object of a private class, whose members scripts must not see.
    /// </summary>
    public object Hidden() => new Secret();
    public void Fail(string message) => throw new InvalidOperationException(message);
    public void Raise(int number) => Changed?.Invoke(number);
    public void Ring() => Callback?.Invoke();
    /// <summary>
    /// Leads from a running script back into a search of the state, and gives null when Scripts
    /// isn't set.
    /// </summary>
    public object? Look(string path) => Scripts?.Find<object>(path);
    public void Do(Action action) => action();

    /// <summary>How often an action fails that gets an object of a class that scripts haven't seen.</summary>
    public int CountFailures(Action<object> action, int calls)
    {
        // Only script errors are counted. Any other exception ends the loop and reaches the
        // caller.
        int failures = 0;
        for (int i = 0; i < calls; i++)
        {
            try
            {
                action(new Secret());
            }
            catch (ScriptException)
            {
                failures++;
            }
        }
        return failures;
    }

    /// <summary>A number of the game's own.</summary>
    public readonly record struct Share(int Percent);

    private sealed class Secret
    {
        public int Value = 1;
    }
}
