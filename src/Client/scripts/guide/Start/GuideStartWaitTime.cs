/// <summary>Despite its name and its row's parameter it doesn't wait: a step waits by its response time.</summary>
public class GuideStartWaitTime(GuideStepBase step) : GuideStart(step);
