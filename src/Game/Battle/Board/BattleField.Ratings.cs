namespace Lampshore.Game;

/// <summary>What a hero has done in a fight, together with all that it summoned: damage dealt, healing, damage taken.</summary>
public sealed record HeroTally(Hero hero, float dps, float hps, float tps);

// Figures about the two teams: ratings, vocations and what each hero has done.
public sealed partial class BattleField
{
    /// <summary>The rival's rating while it is a secret.</summary>
    public const int HiddenRating = -1;

    /// <summary>For <see cref="RefreshRatingProgress"/>: what is left of the side's rating.</summary>
    public const float ShareLeft = -1;

    const float RatingSeconds = .5f;

    /// <summary>Shows a side's rating; with <paramref name="reset"/> it is summed up anew first.</summary>
    public void RefreshRating(bool isSelf, bool reset, bool ani)
    {
        if (reset && isSelf) selfCurrentRating = StandingRating(myherolist);
        else if (reset) rivalCurrentRating = IsRanked && IsPreparing ? HiddenRating : StandingRating(rivalherolist);
        if (this == current) Hud.RefreshRatingText(isSelf, isSelf ? selfCurrentRating : rivalCurrentRating, ani ? RatingSeconds : 0);
    }

    /// <param name="value">How full the side's bar is, from 0 to 1.</param>
    public void RefreshRatingProgress(bool isSelf, bool ani, float value = ShareLeft)
    {
        if (this != current) return;
        var (left, whole) = isSelf ? (selfCurrentRating, selfHighestRating) : (rivalCurrentRating, rivalHighestRating);
        Hud.RefreshRatingProgress(isSelf, whole == 0 ? 0 : value >= 0 ? value : left / (float)whole, ani ? RatingSeconds : 0);
    }

    /// <summary>Gives bench and board the participant's bonuses anew: after every change of the team or of the bonuses.</summary>
    public void RefreshAllHeroAttributeAdd()
    {
        player.RefreshHeroAttribute([.. readyherolist.OfType<Hero>()], true);
        player.RefreshHeroAttribute(myherolist, true);
    }

    /// <summary>The own heroes, on whichever board they are: a mirrored field's fight on the host's.</summary>
    public List<Hero> Team => !usingSelfField && rival != null && myherolist.Count == 0 ? rival.rivalherolist : myherolist;

    /// <summary>How many different heroes of the vocation are in the own team.</summary>
    public int TotalVoactionCount(VocationType vocation)
    {
        var team = Team;
        int count = 0;
        for (int i = 0; i < team.Count; i++)
        {
            if (team[i].heroinfo.vocation == vocation && IsFirstOfItsKind(team, i)) count++;
        }
        return count;
    }

    public Dictionary<VocationType, int> GetAllVocationCount()
    {
        for (var vocation = VocationType.WARRIOR; vocation <= VocationType.CURE; vocation++)
            vocdic[vocation] = TotalVoactionCount(vocation);
        return vocdic;
    }

    /// <summary>A side's heroes for the round's statistics: by stars, then quality, then damage.</summary>
    public List<HeroTally> GetHeroListSortByStarQuality(TeamType team) =>
        [.. Tallies(team).OrderByDescending(tally => (tally.hero.star, tally.hero.heroinfo.quality, tally.dps))];

    static int RatingOf(List<Hero> heroes) => heroes.Sum(hero => hero.rating);

    static int StandingRating(List<Hero> heroes) => heroes.Sum(hero => hero.HasDead(true, true) || hero.hasChangeStar ? 0 : hero.rating);

    static bool IsFirstOfItsKind(List<Hero> team, int index)
    {
        for (int i = 0; i < index; i++)
        {
            if (team[i].heroinfo.id == team[index].heroinfo.id) return false;
        }
        return true;
    }

    IEnumerable<HeroTally> Tallies(TeamType team) =>
        from hero in team == TeamType.SELF ? myherolist : rivalherolist
        let deeds = ListOf(team, hero).Where(summon => summon.parent == hero).Prepend(hero).Select(unit => unit.attribute).ToList()
        select new HeroTally(hero, deeds.Sum(deed => deed.dps), deeds.Sum(deed => deed.hps), deeds.Sum(deed => deed.tps));

    void FillRatingBars()
    {
        RefreshRatingProgress(true, true, 1);
        RefreshRatingProgress(false, true, 1);
    }

    /// <summary>For a field that has just come onto the screen.</summary>
    void ShowAllRatings()
    {
        bool ownBoard = usingSelfField || !IsFighting;
        // While the host is still bringing this team in, it knows only a part of its rating.
        if (!ownBoard && !Host.isRevealing)
        {
            Host.RefreshRating(true, reset: true, false); // nobody has looked at it, so it still counts the fallen
            Host.RefreshRating(false, reset: true, false);
            SynRivalBattleData();
        }
        RefreshRating(true, reset: ownBoard, false);
        RefreshRating(false, reset: ownBoard, false);
        RefreshRatingProgress(true, false, IsPreparing ? 0 : ShareLeft);
        RefreshRatingProgress(false, false, IsPreparing ? 0 : ShareLeft);
    }
}
