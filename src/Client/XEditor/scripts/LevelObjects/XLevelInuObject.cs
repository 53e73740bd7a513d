/// <summary>A defense or unit that stands in a level.</summary>
public class XLevelInuObject : XLevelElement;
