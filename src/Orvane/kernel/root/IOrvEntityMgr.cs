/*
 * Serves entities as their owner: OrvEntity.InitEntity passes its searcher on to the behaviour
 * container.
 */
namespace Orvane;

public interface IOrvEntityMgr
{
    /// <summary>
    /// With null, the container can't make behaviours from data rows.
    /// </summary>
    IOrvAITypeSearcher? GetSearcher();

    OrvEntity? CreateEntity(int en_id, object[] paras);

    int GetValidUID();

    OrvRoot GetRoot();
}
