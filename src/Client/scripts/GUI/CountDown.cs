/// <summary>Tells screens once a second how long something still takes.</summary>
public class CountDown : Component
{
}
