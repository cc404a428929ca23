using System.Collections;

namespace Lampshore.Game;

// What the player gets as a round begins: magic cards, coins for those who were eliminated, and the card offer.
public sealed partial class BattleManager
{
    /// <summary>The magic card with which everybody begins a match of the lower ranks.</summary>
    const int StarterMagicCard = 10001, LastRankWithStarterCard = 10;

    /// <summary>Below this stage, and below this rank, offers are kind to a beginner.</summary>
    internal const int FirstSeasonedStage = 20;

    const int FirstSeasonedRank = 5;

    /// <summary>A draft can last longer than the whole preparation, so the timer waits for it.</summary>
    bool isDrafting;

    /// <summary>The player moves, withdraws and sells heroes.</summary>
    public static bool KnowsArranging => Lessons.Chain.Value >= ChainState.Arranging;

    /// <summary>The adventure's lessons have not yet explained bench and board, so the player is kept off them.</summary>
    public bool IsTeamLocked => IsAdventure && !KnowsArranging;

    /// <summary>The player's field has begun its round: hands out what is due, then opens the card offer.</summary>
    public void CheckSupplyAndShowCard(Action? onComplete = null)
    {
        if (!IsRanked)
        {
            onComplete?.Invoke();
            if (Hud.IsFirstLessonOver) mono.StartSequence(GameStartCardRound());
            return;
        }
        bool draftIsDue = showSupply && magicCardFightCount > 0;
        showSupply = false;
        if (round == 1 && Account.rank <= LastRankWithStarterCard) HandOutStarterCards(Next);
        else if (draftIsDue) Draft(Next);
        else Next();

        void Next() => CheckPlayerDeadAddCoin(onComplete);
    }

    /// <summary>Pays what the player's magic cards give for the eliminations of the last round, then opens the card offer.</summary>
    public void CheckPlayerDeadAddCoin(Action? onComplete)
    {
        var cards = CardsPayingForEliminations();
        int coins = roundDeadCount * cards.Sum(card => (int)card.rankValue);
        if (coins <= 0)
        {
            OpenOffer();
            return;
        }
        Mine.AddCoin(coins, false);
        Hud.ShowMagicCard(cards[^1], MagicCardSelectType.RankShowCoin, () =>
        {
            Hud.RefreshCoin(Mine, coins);
            OpenOffer();
        });

        void OpenOffer()
        {
            onComplete?.Invoke();
            mono.StartSequence(GameStartCardRound());
        }
    }

    public IEnumerator GameStartCardRound()
    {
        // The offer gets a picture of its own: with the start of the round it would halt it.
        yield return round > 1 && !IsAdventure ? ShowIncome() : Wait.NextFrame;
        if (TimeScale.IsPaused) yield return Wait.Until(() => !TimeScale.IsPaused); // over the pause menu it would never finish opening
        Hud.BlockInput(false);
        if (Mine.progress != RoundProgress.PREPARE) yield break;

        if (IsAdventure) OpenAdventureOffer();
        else Hud.OpenCardOffer(Mine.RandomChooseCardList(Account.rank < FirstSeasonedRank), locked: round == 1 ? false : null);
    }

    static List<MagicCard> CardsPayingForEliminations() =>
    [
        .. Mine.player.equipBagList.Select(held => Data.GetMagicCard(held.id)).OfType<MagicCard>()
            .Where(card => card.addType == (int)AttributeAddValueType.PLAYERDEADADDCOIN),
    ];

    void HandOutStarterCards(Action next)
    {
        magicCardFightCount = Math.Max(0, magicCardFightCount - 1);
        foreach (var field in fieldlist.Where(field => !field.isSelf())) field.player.TakeMagicCard(StarterMagicCard);
        Hud.ShowMagicCard(Data.magicCardList.Known(StarterMagicCard), MagicCardSelectType.RankUnique, () =>
        {
            Mine.player.TakeMagicCard(StarterMagicCard);
            next();
        });
    }

    void Draft(Action next)
    {
        magicCardFightCount--;
        isDrafting = true;
        Hud.DraftMagicCards(taken =>
        {
            isDrafting = false;
            if (taken == null) next();
            else Hud.ShowMagicCard(taken, MagicCardSelectType.RankShow, next);
        });
    }

    /// <summary>From the second round on the offer is locked: cards that were not bought stay.</summary>
    void OpenAdventureOffer()
    {
        canauto = true;
        var run = Save.levelplayerinfo;
        bool locked = round > 1;
        if (!locked) Save.UpdateLevelPlayerList([]);

        int lesson = Lessons.Chain.Value;
        if (LessonAt(lesson, run.BigLevel, round) is { } due)
        {
            Hud.StartLesson(due);
            return;
        }
        if (IsTeamLocked) Mine.CallUp();
        if (ScriptedOfferAt(lesson, run.BigLevel, round) is { } script) Hud.OpenScriptedOffer(script, locked);
        else Hud.OpenCardOffer(Mine.ChallengeRandomChooseCardList(run.cardlist, rounddetail.id < FirstSeasonedStage), locked);
    }

    static BattleLesson? LessonAt(int lesson, int stage, int round) => (lesson, stage, round) switch
    {
        (ChainState.Rows, stage: 2, round: 2) => BattleLesson.Guide03,
        (ChainState.Formations, stage: 4, round: 1) => BattleLesson.GuideAutoTeam,
        _ => null,
    };

    static int? ScriptedOfferAt(int lesson, int stage, int round) => (lesson, stage, round) switch
    {
        (lesson: <= ChainState.Summoning, stage: 1, round: 1) => 9,
        (lesson: <= ChainState.Summoning, stage: 1, round: 2) => 10,
        (_, stage: 2, round: 1) => 11,
        (ChainState.Refreshing, stage: 3, round: 1) => 16,
        (ChainState.SecondMerge, stage: 3, round: 2) => 4,
        (ChainState.Formations, stage: 3, round: 3) => 7,
        (_, stage: 4, round: 2) => 14,
        (_, stage: 4, round: 3) => 15,
        _ => null,
    };
}
