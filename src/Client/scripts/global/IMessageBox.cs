/// <summary>Asks the player, or tells something that must be read.</summary>
public interface IMessageBox
{
    /// <param name="okText">In place of the usual word on the button.</param>
    void MessageBox(string msg, Action? okCallback, Action? cancelCallback, string? okText, string? cancelText);
}
