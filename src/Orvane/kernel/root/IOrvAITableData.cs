/*
 * Finds a behaviour's data row by id; for null, OrvAIer.CreateAI makes nothing.
 */
namespace Orvane;

public interface IOrvAITableData
{
    OrvAIBase? GetAIData(int ai_id);
}
