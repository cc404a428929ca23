/*
 * Ends three kinds of fight and hands each over to the screen. An adventure round goes through
 * ChallengeHandle, which saves formation, heroes, coins and magic cards within one Save.Atomically
 * call and only then shows results, because the spent cards it displays come out of that save.
 * Both its branches, stage finished or not, store through KeepRound. Practice records only a win,
 * and the story fight saves nothing here. LoseRun instead clears the round progress of a run.
 */
namespace Lampshore.Game;

// What an adventure round, a practice battle and the story fight leave behind. The match is not told of these ends.
public sealed partial class BattleField
{
    /// <summary>The formation lesson's second round is left in the first formation, whatever the player chose.</summary>
    const int FormationLessonStage = 4, FormationLessonRound = 2, FirstFormation = 1;

    /// <summary>A lost run is answered with an offer on every fourth stage, and later also half way between those.</summary>
    const int StagesPerOffer = 4, FirstRepeatedOfferStage = 8;

    const int LostRunPush = 1;
    const float StoryEndSeconds = .5f;

    /// <summary>
    /// Integer division drops the remainder, so all codes of one round give the same number.
    /// </summary>
    static int AdventureRound => Match.challengeindex / ChallengeRoundInfo.CodesPerRound;

    /// <summary>
    /// Each call adds the amount again, and it reaches the save only if it comes before
    /// ChallengeHandle.
    /// </summary>
    public void CheckDeadAddCoin() => allAddCoin += player.challengeDeadAddCoin;

    /// <summary>Saves the run as this round leaves it, and shows the result.</summary>
    public void ChallengeHandle(bool iswin)
    {
        var run = Save.levelplayerinfo;
        // Rounds count from 1: with ten rounds, round 10 ends the stage, while round 9 looks up
        // the coins of round 10.
        bool stageOver = AdventureRound == Data.GetCurrentRoundInfoList(run.BigLevel, run.IsHard).Count;
        int nextCoins = Data.GetLevelInfo(run.BigLevel, run.IsHard)?.GetRoundCoin(AdventureRound + 1) ?? 0;
        int income = stageOver ? 0 : nextCoins;

        var spent = Save.Atomically(() =>
        {
            KeepFormation(run.BigLevel);
            if (stageOver) ChallengeOverHandle(iswin);
            else KeepForNextRound(iswin, income);
            // This must run before the picked-up cards join the list, or they could be used up by
            // the round that dropped them; KeepRound leaves them out for the same reason.
            var used = Save.CheckChallengeEquipList();
            run.equipList.AddRange(pickedUp);
            Save.UpdateLevelPlayerInfoEquip();
            return used;
        });
        Hud.ShowLessonsAfterRound(stageOver);
        Hud.ShowSpentMagicCards(spent, MagicCardSelectType.Challenge, () => Hud.OpenRoundOver(hp, coin, income, iswin));
    }

    public void TrainOverHandle(bool iswin)
    {
        if (iswin) Save.AddPracticeSave(Match.TrainID);
        Hud.OpenRoundOver(0, 0, 0, iswin);
    }

    public void Guide00OverHandle(bool isWin)
    {
        (isWin ? OpposingCommander : chess).Dead();
        After(Wait.Seconds(StoryEndSeconds), () => Hud.StartAfterFightDialog());
    }

    static RoundHeroInfo Carried(Hero hero, int x, int y)
    {
        var carried = new RoundHeroInfo { id = hero.heroinfo.id, lv = hero.lv, star = hero.star };
        carried.setpos(x, y);
        return carried;
    }

    /// <summary>
    /// Stages 4, 8 and 12 offer until their pushTimeGift is set, and a stage without a save counts
    /// as not set. Stages 10 and 14 offer after every defeat, as nothing is recorded; stage 6 is
    /// still too early.
    /// </summary>
    static void OfferHelpAfterDefeat(int stage)
    {
        if (stage % StagesPerOffer == 0 && stage >= StagesPerOffer && Save.GetNewLevelSave(stage)?.pushTimeGift != true)
            Hud.OfferNewComerGift(() => Save.UpdateNewLevelSavePushTimeGift(stage));
        else if (stage % StagesPerOffer == StagesPerOffer / 2 && stage >= FirstRepeatedOfferStage)
            Hud.OfferNewComerGift(null);
    }

    static void LoseRun()
    {
        Hud.OpenBattleLose();
        Save.Atomically(() =>
        {
            Save.UpdatePushState(LostRunPush, true);
            Save.ClearLevelRoundSave();
            Save.UpdateChallengeStartState(false);
            Save.UpdateLevelPlayerInfoRoundID(0);
        });
        OfferHelpAfterDefeat(Save.levelplayerinfo.BigLevel);
    }

    void KeepFormation(int stage)
    {
        bool inLesson = stage == FormationLessonStage && Save.levelplayerinfo.Round == FormationLessonRound;
        Save.UpdateFormationId(inLesson ? FirstFormation : formationInfoVo.id);
    }

    /// <summary>After the stage's last round there is no income, and no offer to keep.</summary>
    void ChallengeOverHandle(bool iswin) => KeepRound(iswin, income: 0, coin, offer: []);

    void KeepForNextRound(bool won, int income)
    {
        // With income 5, 12 coins in hand and 3 added, 20 are stored.
        KeepRound(won, income, income + coin + allAddCoin, [.. Hud.OfferedCards]);
        Save.UpdateLevelPlayerInfoSupplyState(won ? 1 : 0);
    }

    void KeepRound(bool won, int income, int coins, List<int> offer)
    {
        // The starting cell is kept, not the one where the fight left the hero.
        var team = myherolist.Where(hero => !hero.isHelpHero).Select(hero => Carried(hero, hero.initgrid.xindex, hero.initgrid.yindex));
        // The slot number is stored as x, so gaps on the bench survive.
        var bench = from slot in readyherolist.Index() where slot.Item != null select Carried(slot.Item, slot.Index, 0);
        Save.UpdateLevelPlayerInfo(hp, losehp, income, coins, serialwincount, seriallosecount, rewardcoin, [.. bench], [.. team],
            [.. player.equipBagList.Except(pickedUp)], Save.levelplayerinfo.usedEquipList, saveMaxHp: false);
        Save.UpDateRoundSave(Match.challengeindex, won);
        Save.UpdateLevelPlayerInfoRoundID(Match.challengeindex);
        Save.UpdateLevelPlayerList(offer);
    }
}
