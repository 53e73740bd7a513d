namespace Orvane;

/// <summary>A data row that knows which behaviours its entity has; most have none.</summary>
public interface IOrvEntityData
{
    void FillAIForAIer(OrvAIer aier, object[] paras)
    {
    }
}
