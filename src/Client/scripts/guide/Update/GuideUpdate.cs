/// <summary>The part of a step that draws the eye to something while it lasts. This one does nothing.</summary>
public class GuideUpdate(GuideStepBase step)
{
    protected GuideStepBase guiStep => step;

    /// <summary>The object, unit tag or menu that the row names.</summary>
    protected string Subject => step.Data._guide_updateobj ?? "";

    public virtual void Init()
    {
    }

    public virtual void Update(float dt)
    {
    }

    /// <summary>Also called without <see cref="Init"/>, when the step's condition has failed.</summary>
    public virtual void Finish()
    {
    }
}
