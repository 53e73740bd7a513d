/// <summary>
/// Translates mouse and touch input into presses, drags, clicks and pinches. <see cref="Main"/> updates it once a frame, before
/// the game state runs, so all later readers in the frame see the same. This file holds the results, the others the input polling
/// and the picking.
/// </summary>
public partial class Controller
{
    /// <summary>The mouse counts as the finger with this number.</summary>
    private const int MouseId = 0;

    private static readonly Dictionary<int, MouseOrTouch> mTouches = [];

    private static Controller? sInstance;

    /// <summary>How far a press may move and still click, in window pixels.</summary>
    private static float MOVE_DELTA => Screen.Width * 0.02f;

    private Vector3 downPosition, releasePosition, currentPosition;
    private float deltaX, deltaY, deltaPinch;
    private bool touchMoveAway, isDown, isPressed, isReleased, isClicked, isPinch;

    public static Controller instance => sInstance ??= new Controller();

    /// <summary>A press has begun in this frame.</summary>
    public bool IsDown() => isDown;

    /// <summary>A press is held; not in the frame in which it began.</summary>
    public bool IsPressed() => isPressed;

    public bool IsDragged() => isPressed && touchMoveAway;

    public bool IsReleased() => isReleased;

    /// <summary>A press has ended where it began.</summary>
    public bool IsClick() => isClicked;

    public bool IsPinch() => isPinch;

    public bool IsShaking() => isShaking;

    /// <summary>Where the pointer was before, less where it is: a camera that moves by it follows the hand.</summary>
    public float GetDeltaX() => deltaX;

    /// <inheritdoc cref="GetDeltaX"/>
    public float GetDeltaY() => deltaY;

    /// <summary>Positive zooms in.</summary>
    public float GetPinchDelta() => deltaPinch;

    public Vector3 GetDownPosition() => downPosition;

    /// <summary>Zero while nothing is pressed.</summary>
    public Vector3 GetCurrentPosition() => currentPosition;

    public Vector3 GetReleasePosition() => releasePosition;

    public Dictionary<int, MouseOrTouch> GetTouches() => mTouches;

    /// <summary>Consumes this frame's input, so that nothing else acts on it.</summary>
    public void Clear()
    {
        ClearFrame();
        touchMoveAway = false;
        currentPosition = default;
        oldDistance_touch = newDistance_touch = 0;
        mTouches.Clear();
    }

    /// <summary>Reads this frame's input.</summary>
    /// <returns>Whether it was a press, a drag or a pinch.</returns>
    public bool UpdateControl()
    {
        ClearFrame();
        bool isDesktop = Game.Machine.Platform == PlatformKind.Desktop;
        bool isTaken = isDesktop && FollowMouse(Game.Input);
        foreach (Touch touch in Game.Input.Touches)
            Note(touch);
        if (!isDesktop)
            isTaken = FollowFingers(Game.Input.Touches);
        FollowShaking(Game.Input.Acceleration);
        return isTaken;
    }

    /// <summary>The finger's record; a new one begins where the finger is.</summary>
    private static MouseOrTouch Record(int id, Vector3 position)
    {
        if (!mTouches.TryGetValue(id, out MouseOrTouch? record))
            mTouches.Add(id, record = new MouseOrTouch { pos = position });
        return record;
    }

    private void ClearFrame()
    {
        deltaX = deltaY = deltaPinch = 0;
        isDown = isPressed = isReleased = isClicked = isPinch = false;
        mRaycastHits_CurretPosition.Clear();
        mRaycastHits_CurretPositions.Clear();
    }

    private void Press(Vector3 position)
    {
        isDown = true;
        touchMoveAway = false;
        downPosition = currentPosition = position;
    }

    private void MoveTo(Vector3 position)
    {
        // After a pinch, or when the input was cleared, a held press continues from where it is now.
        if (currentPosition == default)
            currentPosition = position;
        deltaX = currentPosition.X - position.X;
        deltaY = currentPosition.Y - position.Y;
        currentPosition = position;
        NoteWay(position);
    }

    private void NoteWay(Vector3 position)
    {
        Vector3 way = position - downPosition;
        touchMoveAway |= MathF.Abs(way.X) > MOVE_DELTA || MathF.Abs(way.Y) > MOVE_DELTA;
    }

    private void Release(Vector3 position)
    {
        isReleased = true;
        isClicked = !touchMoveAway;
        releasePosition = position;
    }

    /// <summary>One finger on the screen, or the mouse while its button is down.</summary>
    public class MouseOrTouch
    {
        public Vector3 pos, lastPos;

        /// <summary>The last position less this one.</summary>
        public Vector3 delta;

        /// <summary>It has come in this frame.</summary>
        public bool isPressed;

        public bool isMoved;

        internal void Begin(Vector3 position) => (pos, isPressed, isMoved) = (position, true, false);

        internal void MoveTo(Vector3 position)
        {
            (lastPos, pos) = (pos, position);
            delta = lastPos - pos;
            (isPressed, isMoved) = (false, true);
        }
    }
}
