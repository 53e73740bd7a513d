namespace Qorlith;

public enum WorldHUDType
{
    TERRITORY = 6,
    EXPEDITION = 7,
    BUILDING = 15,
}
