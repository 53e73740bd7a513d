/// <summary>Mouse, fingers and the shaking of the whole device.</summary>
public partial class Controller
{
    /// <summary>Fingers are never quite still: a smaller change of their distance is no pinch.</summary>
    private const float PINCH_DELTA = 5;

    /// <summary>A pinch as large as one for fingers, from the wheel's 0.1 a notch.</summary>
    private const float WheelToPinch = 100;

    private const float lowPassKernelWidthInSeconds = 1;

    /// <summary>In squared multiples of gravity.</summary>
    private const float shakeDetectionThreshold = 4;

    private readonly float lowPassFilterFactor = 1f / Constants.Frame_Limitation / lowPassKernelWidthInSeconds;

    /// <summary>The fingers' distance at the last pinch; 0 before there were two.</summary>
    private float oldDistance_touch, newDistance_touch;

    private Vector3 lowPassValue = Game.Input.Acceleration;
    private bool isShaking;

    private bool isButtonDown, hasMissedPress;

    /// <summary>
    /// The wheel takes a frame for itself, and a quick click may begin and end within one: what that leaves out is reported in
    /// the next frame.
    /// </summary>
    private bool FollowMouse(DeviceInput input)
    {
        Vector3 position = At(input.Pointer);
        hasMissedPress |= input.Pressed.Contains(Key.LeftButton);
        if (input.Wheel != 0)
        {
            deltaPinch = input.Wheel * WheelToPinch;
            isPinch = true;
            mTouches.Clear();
            return true;
        }
        bool isHeld = input.Held.Contains(Key.LeftButton) && !hasMissedPress;
        if (hasMissedPress && !isButtonDown)
        {
            hasMissedPress = false;
            isButtonDown = true;
            position = At(input.PressedAt);
            Record(MouseId, position).Begin(position);
            Press(position);
            return true;
        }
        if (isHeld)
        {
            isButtonDown = isPressed = true;
            Record(MouseId, position).MoveTo(position);
            MoveTo(position);
            return true;
        }
        if (isButtonDown)
        {
            mTouches.Remove(MouseId);
            NoteWay(At(input.ReleasedAt));
            // Then it is no click either.
            touchMoveAway |= input.IsReleaseCancelled;
            Release(currentPosition);
        }
        else
        {
            mTouches.Clear();
            currentPosition = default;
        }
        isButtonDown = touchMoveAway = false;
        return false;
    }

    private static Vector3 At(Vector2 point) => new(point.X, point.Y, 0);

    private static void Note(Touch touch)
    {
        Vector3 position = At(touch.Position);
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                Record(touch.Id, position).Begin(position);
                break;
            case TouchPhase.Moved:
                Record(touch.Id, position).MoveTo(position);
                break;
            case TouchPhase.Stationary:
                Record(touch.Id, position);
                break;
            default:
                mTouches.Remove(touch.Id);
                break;
        }
    }

    private bool FollowFingers(List<Touch> touches)
    {
        switch (touches.Count)
        {
            case 0:
                mTouches.Clear();
                return false;
            case 1:
                return FollowFinger(touches[0]);
            default:
                touchMoveAway = false;
                currentPosition = default;
                if (touches.Count > 2)
                    return false;
                Pinch(touches[0], touches[1]);
                return true;
        }
    }

    private bool FollowFinger(Touch touch)
    {
        Vector3 position = At(touch.Position);
        isPressed = true;
        oldDistance_touch = 0;
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                isPressed = false;
                Press(position);
                return true;
            case TouchPhase.Moved:
                MoveTo(position);
                return true;
            case TouchPhase.Ended:
                isPressed = false;
                currentPosition = position;
                Release(position);
                return false;
            default:
                return false;
        }
    }

    private void Pinch(Touch first, Touch second)
    {
        newDistance_touch = (first.Position - second.Position).Length;
        if (oldDistance_touch == 0)
        {
            oldDistance_touch = newDistance_touch;
            return;
        }
        if (MathF.Abs(newDistance_touch - oldDistance_touch) <= PINCH_DELTA)
            return;
        isPinch = true;
        deltaPinch = newDistance_touch - oldDistance_touch;
        oldDistance_touch = newDistance_touch;
    }

    /// <summary>Gravity changes slowly, a shaking hand doesn't.</summary>
    private void FollowShaking(Vector3 acceleration)
    {
        lowPassValue += (acceleration - lowPassValue) * Math.Clamp(lowPassFilterFactor, 0, 1);
        isShaking = (acceleration - lowPassValue).LengthSquared >= shakeDetectionThreshold;
    }
}
