namespace Qorlith;

/// <summary>Shows its object only from a quality level on. It looks once, when the object is created.</summary>
public class QorQualityController : Component
{
    public int SupportMinLevel;

    protected override void OnCreate()
    {
        if (SupportMinLevel != 0)
            Owner.Active = BattleScenery.Quality >= SupportMinLevel;
    }
}
