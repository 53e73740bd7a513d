namespace Orvane.Level;

/// <summary>A level as a battle knows it.</summary>
public class OrvLevelData
{
}
