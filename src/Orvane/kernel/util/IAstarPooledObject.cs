namespace Orvane.Util;

public interface IAstarPooledObject
{
    /// <summary>The object goes back into its pool: it forgets what its next user must not find.</summary>
    void OnEnterPool();
}
