/*
 * Checks EarlierRun from both sides. One test changes statics of several kinds and expects Forget
 * to undo them; the other searches the client for generic classes whose statics Classes cannot
 * reach.
 */
namespace Client.Tests;

public class EarlierRunTests : ClientTest
{
    [Fact]
    public void NoKindOfStaticReachesTheNextTest()
    {
        var thing = new SceneObject("thing");
        thing.Add<QorObjPoolMgr>();
        QorObjPoolMgr pools = QorObjPoolMgr.Instance;
        thing.Active = false;
        GameSetting settings = GameSetting.instance;
        Constants.ENABLE_CHEAT = false;
        // The array reference stays the same here, so only the copy of its contents that
        // RecordContents took can bring "CN" back.
        TextManager.FILENAME[0] = "changed";
        TextManager.SysTolocalMap.Remove(SystemLanguage.German);
        ChangeSceneHeldObject.mHeldObjs.Add(thing);

        EarlierRun.Forget();

        new SceneObject("next").Add<QorObjPoolMgr>();
        Assert.NotSame(pools, QorObjPoolMgr.Instance);
        Assert.NotSame(settings, GameSetting.instance);
        Assert.True(Constants.ENABLE_CHEAT);
        Assert.Equal(("CN", TextManager.LANGUAGE.GM), (TextManager.FILENAME[0], TextManager.SysTolocalMap[SystemLanguage.German]));
        Assert.Empty(ChangeSceneHeldObject.mHeldObjs);
    }

    [Fact]
    public void NoGenericClassHasStaticsThatCannotBeFound()
    {
        // A pool holds only idle objects, which tell the next test nothing.
        Type[] known =
        [
            typeof(QorObjectPool<>),
            .. EarlierRun.Classes().Where(static type => type.IsGenericType).Select(static type => type.GetGenericTypeDefinition()),
        ];
        // Definitions are compared because GetTypes gives the open generic class, while Classes
        // yields only closed ones found as base classes.
        Assert.Empty(typeof(Main).Assembly.GetTypes().Where(static type => type.IsGenericType && EarlierRun.Statics(type).Any()).Except(known));
    }
}
