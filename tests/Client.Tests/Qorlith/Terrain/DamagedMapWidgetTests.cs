namespace Client.Tests;

/// <summary>What is invalid in the template of a screen over the map is logged with its file, and costs only itself.</summary>
public class DamagedMapWidgetTests : ClientTest
{
    [Fact]
    public void ThePanelWorksWithoutAButtonThatCannotBeFound()
    {
        WorldUI panel = Load<WorldUI>("""{ "type": "WorldUI", "Btns": ["#gone", "#line"] }, { "type": "Button", "id": "line" }""");

        panel.OnClick_OpenBlockRect();

        Assert.Equal("btn_1", panel.Btns[1]!.NormalSprite);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(2_000_000_000)]
    public void ATiledMapWithoutAPossibleSizeHasTheUsualOne(int size) =>
        Assert.Equal(44, Load<TiledMap>($$"""{ "type": "TiledMap", "mapSize": {{size}} }""").mapSize);

    private T Load<T>(string components) where T : Component
    {
        Content([("panel.json", $$"""{ "components": [{{components}}] }"""), .. WidgetShaders]);
        T loaded = Game.Content.Load<T>("panel")!.Owner.Instantiate().Get<T>()!;
        Frames();
        Assert.Contains("panel.json, components[0].", Assert.Single(TakeProblems()));
        return loaded;
    }
}
