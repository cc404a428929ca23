/*
 * Holds the tables that set up matches: monster waves, card packs, formations, fixed decks,
 * practice teams and the practice list. Init runs ReadMatchSetUps once, which turns the database
 * rows into records and fills the tables; the lookups below then search them by key or by a
 * filter. A practice battle takes two steps, since the practiceid of its list entry is the key for
 * GetTrainInfo.
 */
namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<MonsterRoundInfo> monsterroundlist = new(wave => wave.id);
    public readonly DesignTable<RandomCard> randomcardlist = new(pack => pack.id);
    public readonly DesignTable<Formation> formationlist = new(formation => formation.id);
    public readonly DesignTable<BaseCardGroup> basecardlist = new(deck => deck.ID);
    public readonly DesignTable<TrainInfo> traininfolist = new(teams => teams.id);
    public readonly DesignTable<PracticeChallengeInfo> practiceinfos = new(practice => practice.id);

    void ReadMatchSetUps(DesignReader db)
    {
        monsterroundlist.Fill(db.Read("MonsterRound", MonsterRoundInfo.Read));
        randomcardlist.Fill(db.Read("RandomCard", row => new RandomCard(row)));
        formationlist.Fill(db.Read("Formation", row => new Formation(row)));
        // Each deck checks its cards against herolist and sorts them by hero cost while it is
        // read, so with herolist still empty a deck with any card would throw.
        basecardlist.Fill(db.Read("CardGroup", row => new BaseCardGroup(row, herolist)));
        traininfolist.Fill(db.Read("TrainInfo", row => new TrainInfo(row)));
        practiceinfos.Fill(db.Read("PracticeChallenge", row => new PracticeChallengeInfo(row)));
    }

    public MonsterRoundInfo? GetMonsterRoundInfo(int id)
    {
        var wave = monsterroundlist.ById(id);
        // A miss is only logged, so the caller still has to handle the null.
        if (wave == null) Log.Info("没有找到与id相同的MonsterRoundInfo信息");
        return wave;
    }

    public RandomCard? GetRandomByID(int id) => randomcardlist.ById(id);

    public Formation? GetFormationByID(int id) => formationlist.ById(id);

    public List<Formation> FormationlistCanUse() => formationlist.FindAll(formation => formation.canuse == 1);

    /// <summary>The cards of a fixed deck.</summary>
    public List<BaseCard>? GetBaseBagCard(int id) => basecardlist.ById(id) is { } deck ? [.. deck.CardGroup] : null;

    public TrainInfo? GetTrainInfo(int id) => traininfolist.ById(id);

    public PracticeChallengeInfo? GetPracticeChallengesByID(int id) => practiceinfos.ById(id);

    public List<PracticeChallengeInfo> GetPracticeChallengesByType(PracticeType type) =>
        practiceinfos.FindAll(practice => practice.type == type);
}
