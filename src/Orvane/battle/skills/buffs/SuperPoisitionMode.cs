namespace Orvane;

/// <summary>What a buff does when the unit carries others of its type.</summary>
public enum SuperPoisitionMode
{
    SPM_Apply_Plurality = 0,
    SPM_Single_Reset = 1,
    SPM_Single = 2,
    SPM_Single_Replace = 3,
}
