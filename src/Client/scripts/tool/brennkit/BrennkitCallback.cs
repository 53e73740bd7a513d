/// <summary>Stands on the object "Main", where the publisher's services call these methods by name.</summary>
public class BrennkitCallback : Component
{
}
