/*
 * Drives the open save through numbered steps whose time and random numbers come from the step
 * number alone. Play moves to a step, offers it to Login, and if that declines runs one randomly
 * picked deed inside a transaction. The deeds share the save in GameManager.savedata and draw
 * heroes, runes and cards from the loaded tables, so LoadTables has to run first, and a save has
 * to be open before Play.
 */
using System.Text.Json.Nodes;

namespace Lampshore.Tests.Save;

/// <summary>
/// A player's life as numbered steps, some twenty a day. Each step is one transaction, and what it does follows from its number and
/// from what the save has stored, so a life that is interrupted and taken up again must equal one that was not.
/// </summary>
static class ScriptedLife
{
    /// <summary>
    /// A Monday. With 71 minutes a step, step 13 is the first after midnight, at 00:23, and step
    /// 149 falls on the following Monday, so 150 steps cross several days and a change of week.
    /// </summary>
    static readonly DateTime birth = new(2027, 1, 4, 9, 0, 0);

    /// <summary>
    /// Rng.Pick chooses from this list right after seeding, so adding, removing or moving a deed
    /// changes what existing step numbers do.
    /// </summary>
    static readonly Action[] deeds =
    [
        BuyCards, LevelACard, WinAChest, OpenAChest, PlayAStage, PlayRanked, ClaimDailyTask, DrawARune, Dispatch, Train, ClimbTower, Shop,
    ];

    static SaveData Save => GameManager.savedata;
    static LocalData Data => GameManager.localdata;

    public static void LoadTables()
    {
        PlatformConfig.Init("platformconfig");
        GameConfig.Init("tessarconfig");
        Data.Init("telmdata.db");
    }

    /// <summary>Opens the save in a folder, as a start of the game before that step would.</summary>
    public static void Open(string folder, int step)
    {
        // Clock and random numbers are set before Init, so that whatever it dates or draws belongs
        // to this step.
        GoTo(step);
        SaveData.persistendatapath = folder;
        (GameManager.savedata = new()).Init(0);
    }

    /// <summary>Plays the steps from <paramref name="first"/> up to, but without, <paramref name="end"/>.</summary>
    public static void Play(int first, int end)
    {
        for (int step = first; step < end; step++)
        {
            GoTo(step);
            // When Login returns true the step is used up and no deed is picked.
            if (!Save.Login()) Save.Atomically(Rng.Pick(deeds));
        }
    }

    static void GoTo(int step)
    {
        // Seeding anew cuts the tie to numbers drawn in earlier steps, so playing 0 to 30 and then
        // 30 to 60 draws the same as 0 to 60 in one go. The clock stands still within a step: step
        // 10 is at 20:50 of the first day.
        Rng.Seed(step);
        TimeUtil.DeviceClock = () => birth.AddMinutes(71 * step);
    }

    static void Grant(params List<Reward> rewards) => GameManager.ToGetReward(rewards.ConvertAll(GameManager.Drawn), true, true);

    static HeroSave AnyHero() => Rng.Pick(Save.GetMyHerolist());

    static void BuyCards()
    {
        // The 2000 coins given when the price cannot be paid cover four later purchases, so the
        // life does not run dry.
        if (Save.SubCoin(500)) Grant(new Reward(RewardType.RandomCard, Rng.Pick(Data.randomcardlist).id, 1));
        else Grant(new(RewardType.Coin, 0, 2000), new(RewardType.Diamond, 0, 30));
    }

    static void LevelACard()
    {
        var card = AnyHero();
        Grant(new Reward(RewardType.Hero, card.ID, 1));
        Save.CardLevelUp(card, true, 1);
        Save.AddExperience(40);
        Save.UpdateCardGroupInfo(card.ID, 2, Rng.Range(0, SaveData.DeckSlots));
    }

    static void WinAChest()
    {
        // GetBox stands first in the condition, so it is called even while another chest is
        // opening; just the start time is left out then.
        if (Save.GetBox(BoxType.SilverBox) is >= 0 and var slot && Save.IsOpening() == null)
            Save.UpdateBoxStartTime(TimeUtil.GetNowTime(), slot);
    }

    static void OpenAChest()
    {
        if (Save.IsOpening() is not { } chest) return;
        Save.SetBoxNum((int)chest.type - 1);
        Save.UnlockBox(chest.ID, open: true, 0);
        Grant(new(RewardType.Coin, 0, 300), new(RewardType.Material, Rng.Pick(Data.materiallist).id, 2), new(RewardType.MagicDrug, 0, 1));
    }

    static void PlayAStage()
    {
        // The last stage in the save is played and its successor added at the end, so later calls
        // move up the road. Once the last level of the tables is reached, it is played again.
        int stage = Save.BigLevelSaves[^1].id;
        var hero = new RoundHeroInfo { id = AnyHero().ID, lv = 1, star = 2 };
        hero.setpos(3, 2);
        Save.UsePower(6);
        Save.ClearLevelRoundSave();
        Save.UpdateLevelPlayerInfoLevelID(stage);
        Save.InitCurrentLevelRound(stage, false);
        Save.UnLockRound(1);
        Save.SaveChallengeTeam([hero.id], Save.account.ChessPlayerId, 1);
        Save.UpdateLevelPlayerInfo(9, 1, 4, 7, 1, 0, 0, [hero], [hero, hero], [new() { id = Data.magicCardList[0].id, lv = 2 }], [], true);
        Save.UpDateRoundSave(Save.GetCurrentUnLockRound()!.id, true);
        Save.UpdateNewLevelSave(stage, Rng.Range(1, 4));
        if (stage < Data.GetLastLevel()) Save.InitLevelSave(stage + 1);
    }

    static void PlayRanked()
    {
        if (Save.aisave.Count == 0)
        {
            Save.InitAISave();
            Save.UpdateAISaves();
        }
        // Places 1, 2 and 3 give 33, 21 and 9 points. Place 4 gives -3, which goes to SubRankScore
        // with its sign. As 45 is no multiple of 12, the score cannot be 0.
        int place = Rng.Range(1, 6), score = 45 - 12 * place;
        // The record is made before the score is counted, so it holds the rank at which the match
        // was played.
        Save.AddRankHistory(new() { recordInfo = new() { rankPosition = place, rank = Save.account.rank } });
        if (score > 0) Save.AddRankScore(score);
        else Save.SubRankScore(score);
        Save.SetRankHistoryAddScore(score);
        Save.UpdateMidQuitInfo(new() { ids = [3, 0], hps = [place, 0] });
        Save.UpdateSettleAchievementInfo(new());
    }

    static void ClaimDailyTask()
    {
        var task = Rng.Pick(Save.dailytasksaves);
        if (task.state != 0) return;
        Save.FinishDailyTask(task);
        Grant([.. task.GetInfo().rewardlist, new(RewardType.DailyActive, 0, task.GetInfo().active)]);
    }

    static void DrawARune()
    {
        int rune = Rng.Pick(Data.runelist).ID;
        Save.AddBuyTimesCoin(1);
        Save.UpdateBuyFreeCoin(TimeUtil.GetNowTime().AddHours(12));
        Grant(new(RewardType.Rune, rune, 1), new(RewardType.RuneGiftBag, Rng.Range(1, 4), 1));
        Save.UpdatePageInfo(rune, 1, Rng.Range(0, 3));
    }

    static void Dispatch()
    {
        // A separate object carries the begin time, so the one in the save's list is not written
        // to here.
        var mission = new SendMissionSave(Rng.Pick(Save.sendmissionsaves)) { beginTime = TimeUtil.GetNowTime() };
        if (mission.state == SendMissionSave.NotStarted) Save.SendHeroToSendMission(mission, [AnyHero().ID, 0, 0, 0]);
        else Save.saveSendMission(SendMissionDeal.randomMission(mission.index, false)!);
    }

    static void Train()
    {
        int slot = Rng.Range(1, 4);
        Save.AddTrainSave(slot);
        Save.SetTrainHero(slot, AnyHero().ID);
        Save.AddPracticeSave(slot);
    }

    static void ClimbTower()
    {
        int hero = AnyHero().ID;
        // Level and day are reset before a level is set and the map after it, so UpdateBcLevel has
        // to stay between the two calls.
        Save.ResetBossChallenge(resetlevel: true, resetmap: false, resetday: true);
        Save.UpdateBcLevel(Rng.Range(1, 19));
        Save.ResetBossChallenge(resetlevel: false, resetmap: true, resetday: false);
        Save.ResetBCChallengeTeam([hero], 1, 1);
        // This changes the JSON in memory alone. Without SaveBCTeamHp after it, memory and file
        // would differ.
        Save.bosschallengeJson.teamhp.Add(new JsonObject { ["ID"] = hero, ["IsHero"] = 1, ["Hp"] = "57.50" });
        Save.SaveBCTeamHp();
        Save.AddBCEquip(Data.magicCardList[0].id);
    }

    static void Shop()
    {
        int order = Rng.Range(0, 4);
        // Drawing 2 removes order 3 and adds order 2, so stored orders come and go instead of
        // piling up.
        Save.DeletePayStr($"order {order + 1}");
        Save.InsertPayStr(new() { orderid = $"order {order}", propid = "diamonds" });
        Save.AddPayCount(6);
        // Takes no more than there is: of 4 diamonds it takes 4, so this step cannot push the
        // balance below zero.
        Save.AddDiamond(-Math.Min(10, Save.account.diamond));
        Save.AddNewComerGiftSave(order);
        if (order == 0) Grant(new Reward(RewardType.VIP, 0, 1));
        if (Save.ActivityBoxOverdue()) Save.ResetBoxTaskData();
    }
}
