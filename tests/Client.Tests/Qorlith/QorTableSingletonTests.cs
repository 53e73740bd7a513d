/*
 * Checks that a table singleton keeps the very same tables when the scene is replaced and
 * Initialize is called again, and that rows can still be read from them.
 */
namespace Client.Tests;

public class QorTableSingletonTests : WholeClientTest
{
    [Fact]
    public void ItLoadsTablesOfItsOwnOnceAndOutlivesItsScene()
    {
        StartClient();
        QorTableSingleton holder = new SceneObject("tables").Add<QorTableSingleton>();
        QorTableSingleton.Instance.Initialize(null);
        OrvTableMgr tables = holder.Tables!;

        Game.Scenes.Load("load_middle");
        Frames(2);
        QorTableSingleton.Instance.Initialize(null);

        Assert.Same(tables, QorTableSingleton.Instance.Tables);
        Assert.Equal("lv01", tables.GetBattleData(1001)!.sceneData);
    }
}
