/// <summary>Despite its name and its row's parameter it doesn't wait, and tables rely on that. A step waits by its response time.</summary>
public class GuideStartWaitTime(GuideStepBase step) : GuideStart(step);
