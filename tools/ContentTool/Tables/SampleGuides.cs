/*
 * Describes the guide steps of the teaching battle and the button that belongs to the second group
 * of them. Steps builds each row through Step, which fills in the common values, and then
 * overrides the few fields in which a step differs. Over and Meanwhile supply the numbers for what
 * ends a step and what goes on during it.
 */
using ContentTool.Levels;
using Orvane;

namespace ContentTool.Tables;

/// <summary>The guides of the teaching battle. A row's numbers choose the parts of its step; see GuideStepBase in the client.</summary>
public static class SampleGuides
{
    public const int TeachingBattle = 1000;

    // Groups.
    public const int Basics = 1, Rockets = 2;

    /// <summary>
    /// Equal to Rockets only in value: this numbers a button, while Rockets numbers a group of
    /// steps.
    /// </summary>
    private const int SkillButton = 2;

    /// <summary>
    /// Stored as a number in _guide_restype, beside its goal in _guide_resparam. Counting runs on
    /// from 1 to PressSlot at 5, so a member inserted in between would change the meaning of later
    /// ones.
    /// </summary>
    private enum Over
    {
        Press = 1,
        Drag,
        MoveCamera,
        Wait,
        PressSlot,
    }

    private enum Meanwhile
    {
        Nothing,
        FlashBuilding,
        FlashFireLine,
        /// <summary>
        /// The explicit 4 skips 3, so the members after it run from 5 to 8; without it each would
        /// be one lower in _guide_update.
        /// </summary>
        HideObject = 4,
        UnlockArmy,
        UnlockHero,
        PointAtUnit,
        OpenMenu,
    }

    /// <summary>
    /// Ids are group * 100 + step, here 101 to 106 and 201 to 202. Step 101 of Basics would collide
    /// with step 1 of Rockets.
    /// </summary>
    public static GuideInfoData[] Steps
    {
        get
        {
            const string enemy = FirstLevel.EnemyBaseTag;
            GuideInfoData talk = Step(Basics, 1, "talk", "Guide_Welcome", Over.Press, "", Meanwhile.Nothing);
            (talk._guide_fadeinout, talk._guide_paramstr) = ("1,1", "Guide_Captain,Guide_CaptainPost,captain");
            GuideInfoData drag = Step(Basics, 2, "drag", "Guide_Drag", Over.Drag, CameraAt(25), Meanwhile.FlashFireLine);
            drag._guide_start = 0;
            GuideInfoData look = Step(Basics, 3, "look", "Guide_Outpost", Over.MoveCamera, "0", Meanwhile.FlashBuilding, enemy);
            look._guide_updateparam1 = 2.5f;
            GuideInfoData point = Step(Basics, 4, "point", "Guide_Destroy", Over.Wait, "2", Meanwhile.PointAtUnit, enemy);
            GuideInfoData back = Step(Basics, 5, "look", "Guide_Home", Over.MoveCamera, CameraAt(10), Meanwhile.HideObject, "skills");
            (back._guide_ispause, back._guide_updateparam1) = (2, 3);
            GuideInfoData deploy = Step(Basics, 6, "deploy", "Guide_Deploy", Over.Press, "resetbtn,army1", Meanwhile.UnlockArmy);

            // These strings aren't interpolated, so the row keeps "{0}" as written. The soldier in
            // the start parameter is also the one in the next step's menu text.
            GuideInfoData slot = Step(Rockets, 1, "slot{0}", "Guide_Rockets", Over.PressSlot, "army{0}", Meanwhile.UnlockHero);
            (slot._guide_start, slot._guide_startparam1) = (2, $"{SampleTables.RocketSoldier}");
            GuideInfoData unlock = Step(
                Rockets, 2, "look", "Guide_Attack", Over.Wait, "3", Meanwhile.OpenMenu, $"Unlock,{SampleTables.RocketSoldier}");
            unlock._guide_ispause = 0;
            return [talk, drag, look, point, back, deploy, slot, unlock];
        }
    }

    public static GuideIngameUiData[] Buttons =>
        [new() { id = 1, _button = SkillButton, _select = 1, _battle = TeachingBattle, _guide = Rockets }];

    /// <summary>
    /// Invariant formatting keeps the text independent of the machine's culture. The comma parts
    /// the two numbers: CameraAt(25) gives "25," followed by CameraZ.
    /// </summary>
    private static string CameraAt(int x) => FormattableString.Invariant($"{x},{TeachingLevel.CameraZ}");

    /// <summary>A step that begins at once and pauses the battle.</summary>
    private static GuideInfoData Step(
        int group, int step, string display, string text, Over over, string goal, Meanwhile meanwhile, string subject = "") => new()
        {
            id = group * 100 + step,
            _guide_type = group,
            _guide_step = step,
            _guide_prefab = "Guide",
            _guide_display = display,
            _guide_text = text,
            _guide_start = 1,
            _guide_restype = (int)over,
            _guide_resparam = goal,
            _guide_update = (int)meanwhile,
            _guide_updateobj = subject,
            _guide_ispause = 1,
            _guide_issave = 1,
            _guide_paramstr = "NA",
            _guide_fadeinout = "0,0",
            _guide_chapter = TeachingBattle,
        };
}
