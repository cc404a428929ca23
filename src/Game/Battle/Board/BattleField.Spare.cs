using static Lampshore.Game.Board;

namespace Lampshore.Game;

// Offered, but called by nothing at present.
public sealed partial class BattleField
{
    public ref float autohandletime => ref autoPlay.autohandletime;
    public ref float Autotimecounting => ref autoPlay.Autotimecounting;
    public ref int autosellid => ref autoPlay.autosellid;
    public ref int sellrating => ref autoPlay.sellrating;
    public ref float timecountingAI => ref computer.timecountingAI;
    public ref bool iscurrent => ref computer.iscurrent;

    public void CardSortQuality() => list.SortBy(card => -(int)card.heroinfo.quality);

    /// <summary>The id of a hero of that quality whom the adventure has unlocked; 0 when none is left.</summary>
    /// <param name="limitlv">Leaves out the deck's last card.</param>
    public int RandomOneCardByQuality(Quality quality, List<int> list, bool limitlv)
    {
        var stages = Save.BigLevelSaves;
        int cleared = stages is [.., { star: 0 }] ? stages.Count - 1 : stages.Count;
        var cards = this.StillToOffer(list, hero => hero.quality == quality && hero.ChallengeUnLock <= cleared);
        if (limitlv && player.cardlist is [.., var last]) cards.Remove(last);
        return cards.PickOrNone()?.heroinfo.id ?? 0;
    }

    /// <summary>It holds the card's hero already.</summary>
    public bool ReadyHeroSameCard(CardGroup card) => HeldHeroes().Exists(hero => hero.heroinfo == card.heroinfo);

    public void SellAllGreenCard() => HeldHeroes().FindAll(hero => hero.heroinfo.quality == Quality.Green).ForEach(SellCard);

    public void RemoveGreenCard() => list.RemoveAll(card => card.heroinfo.quality == Quality.Green);

    public void CheckUpStar(int id, int addnum) => UpStarProgress(id, addnum);

    public bool HasSameHeroOnBattle(int id) => myherolist.Exists(hero => hero.heroinfo.id == id);

    public HeroInfo? GetHighestRatingHeroId(List<HeroInfo> heroInfoList) => heroInfoList.MaxBy(CardAdvice.SavedRating);

    /// <summary>The hero nearest to the bench's right end.</summary>
    public Hero? GetReadyFirstHero() => readyherolist.FindLast(hero => hero != null);

    /// <summary>The foremost own hero's cell in the first of these rows that has one.</summary>
    public Grid? ChooseDefaultHasHeroGridStartIndex(int[] x) => FirstTaken(x.SelectMany(row => board.Scan(FrontToBack, [row])));

    /// <summary>Changes to any formation.</summary>
    public void ChangeTeam() => AutoSetOnSelf(Rng.Pick(GameManager.localdata.FormationlistCanUse()).id, Formation.NoPriority, false);

    /// <summary>The step of the vocation's synergy that the board reaches; none when the vocation has no steps.</summary>
    public VocationSkillProgress? GetVocationSkillProgress(VocationType vocation) =>
        BattleManager.GetVocationSkillProgress(vocation, TotalVoactionCount(vocation));

    public List<HeroTally> GetDpsList(TeamType team) => [.. Tallies(team).OrderByDescending(tally => tally.dps)];
}
