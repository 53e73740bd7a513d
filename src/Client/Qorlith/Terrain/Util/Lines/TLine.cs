namespace Qorlith;

public class TLine;
