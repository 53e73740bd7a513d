/// <summary>The usual start: ready at once, or after its fade-in.</summary>
public class GuideStartWaitCall(GuideStepBase step) : GuideStart(step);
