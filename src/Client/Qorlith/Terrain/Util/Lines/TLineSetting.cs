namespace Qorlith;

[Serialized]
public struct TLineSetting;
