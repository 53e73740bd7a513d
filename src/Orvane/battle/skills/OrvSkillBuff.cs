namespace Orvane;

/// <summary>The behaviour of a buff: it changes attributes of the unit that carries it, for a time.</summary>
public class OrvSkillBuff : OrvAI
{
    public void ResetBuffTime() => throw new NotImplementedException();

    public void BuffDestroy() => throw new NotImplementedException();
}
