namespace Orvane;

/// <summary>How a behaviour acts, as the string of a row says. All units of the row share it.</summary>
public class OrvLogicAIData : OrvAIBase
{
    public virtual void Parse(string param)
    {
    }
}
