namespace Orvane;

/// <summary>Scripts know this type of rows; the game loads no table of them.</summary>
public class OrvBuildingReviewData : OrvData;
