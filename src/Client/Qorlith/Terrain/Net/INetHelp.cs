namespace Qorlith;

/// <summary>Requests and applies the entries and marches of a map that the server sends whole.</summary>
public interface INetHelp
{
    /// <param name="onEntries">Gets the body of each entry response, and passes it on to <see cref="SetMapData"/>.</param>
    /// <param name="onPaths">The same for marches and <see cref="SetPathData"/>.</param>
    void Init(WorldMapNet mapNet, Action<byte[]> onEntries, Action<byte[]> onPaths);

    void RequestMapData();

    void SetMapData(byte[] data, MapData mapData, World world);

    void RequestPathData();

    void SetPathData(byte[] data, PathData pathData, World world);
}
