/// <summary>
/// Where network, screens and sign-in meet: each needs the others. <see cref="Main"/> puts the real ones in, a test its own.
/// </summary>
public static class Services
{
    public static ILockScreen LockScreen { get; set; } = null!;
    public static IMessageBox MessageBox { get; set; } = null!;
    public static ISessionStore Session { get; set; } = null!;
}
