/// <summary>The level tools' handle on the tables. It holds no data of its own.</summary>
public class XTableData
{
    public static XTableData instance => field ??= new();
}
