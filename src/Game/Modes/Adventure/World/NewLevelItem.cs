/*
 * Runs one stage node of the map, from its looks to the start of its run. The constructor binds
 * the node and draws it; whether it gets the boss layout or the small one depends only on its
 * place in the scene. Looks are worked out from the save each time Refresh runs, and isfinish is
 * kept from that for the map's Right. A press goes through onclick to a refusal, the run under
 * way, or the detail screen, which receives StartNewLevel as its callback.
 */
using static Lampshore.Game.AdventureRun;

namespace Lampshore.Game;

/// <summary>A stage on the world map: how it looks, and what pressing it leads to.</summary>
public sealed class NewLevelItem : GPanelBase
{
    /// <summary>Until it is cleared, the stages before it cannot be played again: their lessons build on each other.</summary>
    const int LastOrderedStage = 3;

    const float BossZoom = 125, TallestBoss = 225, Headroom = 50;

    /// <summary>The spark stands on the newest stage, and a click on it is meant for that.</summary>
    const float SparkHeight = 95;

    /// <param name="index">Its place in the scene, from 1.</param>
    public NewLevelItem(UiComponent component, int levelID, int index)
    {
        Init(component);
        // LevelID and index must be set before the calls below, since isbig reads index and
        // Refresh reads both.
        LevelID = levelID;
        this.index = index;
        gcom.SetClick(onclick);
        if (isbig) ShowBoss();
        Refresh();
    }

    public int LevelID { get; }
    public int index { get; }
    public bool isbig => GameManager.IsBigLevel(index);

    /// <summary>The arrows pass over it. They always stop at a big stage.</summary>
    public bool isfinish { get; private set; }

    /// <summary>
    /// Null means locked: Refusal and both refresh methods test for it.
    /// </summary>
    BigLevelSave? Record => Save.GetNewLevelSave(LevelID);

    public void Refresh()
    {
        gcom.Text("title").SetVar("scene", Data.GetCurrentUnlockScene(LevelID));
        gcom.Text("title").SetVar("lv", index);
        if (isbig) RefreshBig();
        else RefreshSmall();
    }

    public void ShowFinger(bool shown) => GetController("finger").IsOn = shown;

    public void onclick()
    {
        if (Refusal() is { } refusal)
        {
            Ui.AddNoticePanel(refusal, showno: false, yesact: null);
        }
        else if (!IsUnderWay)
        {
            onclickopoen(ishard: false);
        }
        else if (LevelID == Run.BigLevel)
        {
            RoundDetailPanel.GetInstance().Open(LevelID);
        }
        else
        {
            // Agreeing only opens the detail screen; the new run starts in StartNewLevel.
            string warning = $"第{GameManager.GetChallengTitle(Run.BigLevel)}关正在战斗中\n继续挑战将失去挑战进度";
            Ui.AddNoticePanel(warning, showno: true, () => onclickopoen(ishard: false), UIControlG.FocusCameByItself);
        }
    }

    public void onclickopoen(bool ishard) => ChallengeLevelDetailPanel.GetInstance().Refresh(LevelID, StartNewLevel, ishard);

    public void StartNewLevel(bool ishard)
    {
        // The team and the new run go into one save step, and the round screen opens only after
        // it.
        Save.Atomically(() =>
        {
            SaveTeam();
            Start(LevelID, ishard);
        });
        RoundDetailPanel.GetInstance().Open(LevelID, isStart: true);
    }

    /// <summary>
    /// A missing record gives null &gt; 0, which is false, so a locked stage counts as not cleared.
    /// </summary>
    static bool IsCleared(int stage) => Save.GetNewLevelSave(stage)?.star > 0;

    string? Refusal()
    {
        if (Record == null) return "未解锁";
        // With 1 and 2 cleared but not 3, pressing 1 or 2 points to 1-3; with only 1 cleared,
        // pressing 1 points to 1-2.
        if (LevelID >= LastOrderedStage || !IsCleared(LevelID) || IsCleared(LastOrderedStage)) return null;
        return IsCleared(2) ? "请继续前进挑战第1-3关" : "请继续前进挑战第1-2关";
    }

    void ShowBoss()
    {
        if (Data.GetCurrentRoundInfo(LevelID, ChallengeRoundInfo.CodesPerRound, ishard: false) is not { herolist.Count: > 0 } round) return;
        gcom.Child("title").StandsFor = gcom.Child("star").StandsFor = gcom; // both hang down over its stone's edge
        var place = gcom.Graph("npc");
        float height = AdventureLooks.StandLeader(place, round, BossZoom, TallestBoss);
        // Y grows downwards. With the mark at 100 and a figure 200 high, touch reaches 100 above
        // the node, and a "top" 40 high goes to -190, leaving 50 free over the head.
        gcom.TouchAbove = height - place.Y;
        gcom.Child("top").Y = place.Y - height - Headroom - gcom.Child("top").Height;
        gcom.Child("reward").Y = gcom.Child("top").Y - gcom.Child("reward").Height;
        StageRewards.Show(gcom.List("listfirst"), Data.KnownLevel(LevelID, ishard: false).rewardfirstlist);
    }

    void RefreshBig()
    {
        int stars = Record?.star ?? 0;
        GetController("c2").Page = Record == null ? "locked"
            : stars < BigLevelSave.AllStars ? "open"
            : Record.finishdifficulty ? "hard"
            : "three";
        GetController("c3").IsOn = stars > 0;
        gcom.Component("star").Controller("star").Index = stars;
        // Speed 0 freezes a locked boss; Figure is null when ShowBoss returned early.
        gcom.Graph("npc").Figure?.Speed = Record == null ? 0 : 1;
    }

    void RefreshSmall()
    {
        bool isNewest = LevelID == NewestStage;
        // An uncleared stage that has a record but is not the newest also counts as finished, so
        // Right passes over it.
        isfinish = Record != null && (IsCleared(LevelID) || !isNewest);
        GetController("c2").IsOn = isNewest;
        gcom.TouchAbove = isNewest ? SparkHeight : 0;
        GetController("c3").Page = Record == null ? "locked" : isfinish ? "done" : "open";
    }
}
