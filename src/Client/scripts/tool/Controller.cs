/// <summary>Turns what the player does with the pointer into presses, drags, clicks and pinches.</summary>
public class Controller
{
    private static Controller? sInstance;

    public static Controller instance => sInstance ??= new Controller();

    public bool UpdateControl() => false;
}
