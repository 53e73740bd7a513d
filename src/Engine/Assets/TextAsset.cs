using System.Text;

namespace Engine;

/// <summary>A file of the content as it is: text or bytes.</summary>
public sealed class TextAsset(string name, byte[] bytes)
{
    public string Name => name;

    public byte[] Bytes => bytes;

    public string Text => Encoding.UTF8.GetString(bytes);
}
