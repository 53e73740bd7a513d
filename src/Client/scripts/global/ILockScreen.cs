/// <summary>Keeps the player from touching anything while an answer is on its way. It doesn't count: one unlock frees the screen.</summary>
public interface ILockScreen
{
    void LockScreen();

    void UnlockScreen();
}
