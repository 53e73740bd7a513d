/// <summary>The buffs that heroes are seen to give before a battle of armies. Scripts fill it.</summary>
public class HeroBuffShowInfo
{
    internal const int HeroesASide = 5, EntriesAHero = 12;

    /// <summary>As a hero's first entry: there is no such hero.</summary>
    internal const int NoHero = -100;

    /// <summary>
    /// Twelve entries for each of ten heroes, the attackers' first: attack, armour and health for each of the phalanx types 1 to 4.
    /// An entry above 0 is shown over the attackers' phalanx, one below 0 over the defenders'.
    /// </summary>
    public int[] HeroBuffIds = new int[2 * HeroesASide * EntriesAHero];

    /// <returns>Nothing for a hero who is absent, or beyond the end of what the script has given.</returns>
    internal ReadOnlySpan<int> EntriesOf(int hero)
    {
        int first = hero * EntriesAHero;
        return first + EntriesAHero <= HeroBuffIds?.Length && HeroBuffIds[first] != NoHero ? HeroBuffIds.AsSpan(first, EntriesAHero) : [];
    }
}
