/*
 * Loads a battle as a numbered sequence of steps spread over frames. Enter gathers what the steps
 * need, opens the loading screen and sets the counter below zero; each Update then attempts the
 * current step through LoadSteps, which is handed RunStep for the work and GiveUp for a failure.
 * Once the counter reaches MAX_LOAD_STEP, the next Update closes the screen and sets isDone,
 * unless Cancel came first.
 */
using Orvane.SLGPVP;

namespace Qorlith;

public partial class QorSLGPVPMgr
{
    /// <summary>Loads one battle behind the loading screen, a step a frame.</summary>
    public class QorSLGPVPLoader(QorSLGPVPMgr manager)
    {
        /// <summary>
        /// One past the last step, 10. Counting from -15, 26 steps must succeed before the update
        /// that closes the screen.
        /// </summary>
        private const int MAX_LOAD_STEP = 11;

        /// <summary>The screen fades in before the first long frame.</summary>
        private const int IdleFrames = 15;

        private static readonly string[] pooledEffects =
        [
            "bullet", "PVP_MGbullet", "jiagong", "dunbuff", "jiaxue", "PVPcannon", "G_TankBullet", "TankBoom", "BloodBeaten", "rpg",
            "snipe", "TankBeaten", "rpgboom",
        ];

        private readonly LoadingScreen loadScreen = new();
        private List<int> selectedArmyList = [];
        private string? levelConfig;
        private int mBattleId, mLoadStep;
        private bool isCancelled;

        /// <summary>The battle is loaded, and the loading screen closed.</summary>
        public bool isDone { get; private set; }

        /// <param name="done">Called at once, when the loading screen is open.</param>
        public void Enter(int BattleId, OrvSLGPlayer[]? players, Action? done)
        {
            (mBattleId, mLoadStep) = (BattleId, -IdleFrames);
            // Null players and null army lists count as empty. An id fielded twice is kept once:
            // 3, 5, 3 gives 3, 5.
            IEnumerable<OrvArmy> armies = (players ?? []).SelectMany(static player => player?.Armys ?? []);
            selectedArmyList = [.. armies.Select(static army => army.ID).Distinct()];
            loadScreen.Open();
            loadScreen.FollowBundles(true);
            levelConfig = BattleAssets.ReadLevel(BattleId);
            done?.Invoke();
        }

        public void Update()
        {
            if (isDone || isCancelled)
                return;
            if (mLoadStep < MAX_LOAD_STEP)
            {
                UpdateLoad();
                return;
            }
            loadScreen.Close();
            isDone = true;
        }

        internal void Cancel()
        {
            // Enter does not lower this flag, so a cancelled loader stays idle.
            isCancelled = true;
            loadScreen.Forget();
        }

        private void UpdateLoad()
        {
            BattleViews.Make<QorObjPoolMgr>();
            foreach (string effect in pooledEffects)
                ResourceLibrary.instance.CacheEffectObject(effect, 1);
            // The cast avoids integer division: step 5 gives 0.5 and step 10 gives 1, while the
            // idle steps give negative values.
            loadScreen.OnCheckPrecent(mLoadStep / (float)(MAX_LOAD_STEP - 1));
            // Step 0 waits for an unload, though not when ResourceUnload has no instance, and step
            // 2 for downloads. Waiting leaves the counter alone, so the next frame asks again.
            bool mustWait = mLoadStep == 0 && ResourceUnload.instance?.IsDone() == false || mLoadStep == 2 && LoadSteps.IsDownloading;
            if (!mustWait && LoadSteps.Try(mLoadStep, RunStep, GiveUp))
                mLoadStep++;
        }

        private bool RunStep()
        {
            // Numbers without a case, such as the idle ones and step 2, do nothing and succeed.
            switch (mLoadStep)
            {
                case 0:
                    GC.Collect();
                    break;
                case 1:
                    return manager.LoadLevelData(mBattleId, levelConfig ??= BattleAssets.ReadLevel(mBattleId));
                case 4:
                    return manager.LoadEffectAsset();
                case 5:
                    manager.InitOrvRoots(null, null);
                    break;
                case 6:
                    return manager.LoadLevel();
                case 7:
                    return manager.preloadUnit(selectedArmyList);
                case 8:
                    // Failed music is only logged, unlike steps 1, 4, 6 and 7, whose false goes
                    // back to LoadSteps.
                    if (!manager.LoadAndPlayBgMusic(mBattleId))
                        DebugUtils.Log("Load  bg music failed");
                    break;
                case 9:
                    manager.InitBattle();
                    break;
                case 10:
                    GUIMgr.Instance.CreateMenu(GameStateSLGBattle.Menu, false);
                    manager.OnLoadFinished();
                    break;
            }
            return true;
        }

        private void GiveUp(string reason)
        {
            manager.ClearLevel();
            LoadSteps.ReportFailure(mBattleId, reason);
        }
    }
}
