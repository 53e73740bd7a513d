namespace Engine;

/// <summary>All methods of a class that share a name: a call goes to the one that fits its arguments best.</summary>
/// <param name="first">Where the arguments begin on the stack.</param>
internal sealed class Overloads(string name, Overload[] overloads, int first)
{
    public int Call(ScriptStack stack)
    {
        Overload chosen = overloads.Length == 1 ? overloads[0] : Choose(stack);
        try
        {
            return chosen.Call(stack);
        }
        catch (WrongValueException wrong)
        {
            throw new ScriptException(wrong.Index < first
                ? $"{name} needs its object: call it with a colon"
                : $"{name}: argument {wrong.Index - first + 1} {wrong.Message}");
        }
        catch (NullReferenceException failure)
        {
            if (FirstNil(stack) is not (> 0 and var index))
                throw;
            throw new ScriptException($"{name} failed, probably because argument {index} is nil", "", failure);
        }
    }

    /// <summary>The 1-based index of the first nil argument; 0 when there is no such argument.</summary>
    private int FirstNil(ScriptStack stack)
    {
        for (int i = first; i <= stack.Top; i++)
        {
            if (stack.IsNil(i))
                return i - first + 1;
        }
        return 0;
    }

    private Overload Choose(ScriptStack stack)
    {
        Overload? best = null;
        int bestFit = 0;
        foreach (Overload overload in overloads)
        {
            int fit = overload.Score(stack);
            if (fit > bestFit)
                (best, bestFit) = (overload, fit);
        }
        return best ?? throw new ScriptException(
            $"{name} can't take these arguments. It takes {string.Join(" or ", overloads.Select(overload => overload.Signature))}");
    }
}
