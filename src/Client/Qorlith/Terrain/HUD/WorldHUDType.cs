namespace Qorlith;

public enum WorldHUDType
{
    TERRITORY = 6,
}
