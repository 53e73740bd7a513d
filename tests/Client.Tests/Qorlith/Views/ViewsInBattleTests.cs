namespace Client.Tests;

/// <summary>The sample's clips and weapons must fit each other, and only a real battle shows whether they do.</summary>
public class ViewsInBattleTests : BattleTest
{
    private readonly Dictionary<QorBullteSkillIns, bool> flying = [];
    private int seen, unseen;

    [Theory]
    [InlineData("valley/fight")]
    [InlineData("camp/fight")]
    public void NearlyEveryBulletLeavesAMuzzle(string battle)
    {
        StartClient();
        Enter(battle);

        Fight(seconds: 40);

        Assert.True(seen > 100 && unseen < seen / 10, $"{seen} bullets were seen, {unseen} were not.");
    }

    protected override void AfterFrame()
    {
        if (QorSkillMgr.Existing is not { } skills)
            return;
        foreach (QorBullteSkillIns shot in Enumerable.Range(0, skills.SkillCount).Select(skills.GetSkill).OfType<QorBullteSkillIns>())
            flying[shot] = shot.Bullet!.Pos.Y > 0;
        foreach ((QorBullteSkillIns shot, bool wasSeen) in flying.Where(static entry => entry.Key._isDestroy).ToArray())
        {
            flying.Remove(shot);
            (wasSeen ? ref seen : ref unseen)++;
        }
    }
}
