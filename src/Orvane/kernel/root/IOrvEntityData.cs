namespace Orvane;

/// <summary>A data row that knows which behaviours its entity has.</summary>
public interface IOrvEntityData
{
    void FillAIForAIer(OrvAIer aier, object[] paras);
}
