/*
 * Draws one node of the road from its save record and the table row of its round. Refresh looks up
 * the round, resets the node and lets ShowContent choose a picture by Kind; ShowCurrentUnlockRound
 * and ShowPlayed then change that look as the run moves on. Whether something still stands on the
 * node is kept in the controller c3, and StandingPoint depends on it. Enemies may also chat in a
 * sequence that Refresh stops before it draws anew.
 */
using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>A node of the round map. This file shows what waits on it; the other acts when the commander gets there.</summary>
public sealed partial class RoundItem : GPanelBase
{
    const float EnemyZoom = 140, LastEnemyZoom = 150, TallestEnemy = 300, TraderZoom = 130, ChestZoom = 110;
    const float FadeSeconds = .5f, TalkSeconds = 3;
    const int ShortestSilence = 5, LongestSilence = 14;

    /// <summary>From its middle: where the commander stands on it, and where before whatever else stands there.</summary>
    static readonly Vector2 onTheStone = new(-16, 12), beforeTheStone = new(-215, 22);

    /// <summary>What is only shown does not draw from the rules' generator.</summary>
    static readonly Random chatter = new();

    readonly RoundDetailPanel map;
    readonly UiGraph monsterGraph;
    /// <summary>
    /// Runs while the enemy chats. It is kept so that Refresh can stop it; otherwise two sequences
    /// would share one bubble.
    /// </summary>
    Sequence? talk;
    /// <summary>
    /// The skin drawn for the trader on the road, kept so that the trader's panel can be given the
    /// same one.
    /// </summary>
    string? npcSkin;

    /// <param name="xindex">Its place on the road; 0 is the start.</param>
    public RoundItem(UiComponent component, RoundDetailPanel map, int xindex)
    {
        Init(component);
        this.map = map;
        this.xindex = xindex;
        monsterGraph = gcom.Graph("monsterGraph");
    }

    public int xindex { get; }
    public RoundSave save { get; private set; }

    /// <summary>None for the start and the goal.</summary>
    public ChallengeRoundInfo? Round { get; private set; }

    /// <summary>
    /// Compares with the last entry of the map's list, so the answer holds only once the whole road
    /// is laid out.
    /// </summary>
    public bool IsGoal => this == map.roundlists[^1];

    /// <summary>
    /// The point moves when the node empties: with the node at x 1000 the commander stands at 785
    /// before an occupied one and at 984 on a free one.
    /// </summary>
    public Vector2 StandingPoint => gcom.XY + (IsOccupied ? beforeTheStone : onTheStone);

    /// <summary>What waits on it can still be seen.</summary>
    bool IsOccupied
    {
        get => GetController("c3").IsOn;
        set => GetController("c3").IsOn = value;
    }

    /// <summary>The row of an event, a trader or whatever was drawn for it.</summary>
    TouchEvent? Event => Round?.type switch
    {
        ChallengeType.Event or ChallengeType.MysteriousTrader => Data.GetTouchEventByID(Round.TypeID),
        ChallengeType.RandomEvent => Save.GetRandomEvent(save.Step),
        _ => null,
    };

    /// <summary>An event that is a fight or a trader counts as one.</summary>
    ChallengeType? Kind => Event?.type switch
    {
        ChallengeEventType.MeetMonster => ChallengeType.Monster,
        ChallengeEventType.MysteriousTrader => ChallengeType.MysteriousTrader,
        _ => Round?.type,
    };

    /// <summary>
    /// With checkFinished, a fight whose record has its state set no longer counts; without it, a
    /// played fight still does.
    /// </summary>
    public bool IsMonster(bool checkFinished) => Kind == ChallengeType.Monster && (!checkFinished || !save.state);

    /// <summary>A played node that is still the open one keeps its enemy, for the aftermath.</summary>
    public void Refresh(RoundSave save)
    {
        // The record is set before anything is drawn, because a random event is found by its Step
        // and Kind depends on that event.
        this.save = save;
        gcom.StandsFor = null;
        Round = Data.GetCurrentRoundInfo(AdventureRun.Run.BigLevel, save.id, save.ishard);
        // A stopped sequence cannot hide its own bubble any more, so the bubble is hidden right
        // after.
        talk?.Stop();
        gcom.Child("talkGroup").Visible = false;
        if (Round == null)
        {
            // Without a round there is nothing to show but an end of the road: index 0 is the
            // start, any other index the goal.
            GetController("c1").Page = xindex == 0 ? "start" : "goal";
            GetController("c2").Page = xindex == 0 ? "used" : "open";
            return;
        }
        // Set before ShowContent, which may clear it again for a reward that has been taken.
        IsOccupied = true;
        GetController("c2").Page = "open";
        GetController("c4").IsOn = false;
        ShowContent(Round);
        if (save.state && save != Save.GetCurrentUnLockRound()) ShowPlayed(usedUp: false);
    }

    /// <summary>It is the one that the commander goes to next, also at a click on whoever waits there.</summary>
    public void ShowCurrentUnlockRound()
    {
        // The goal does not stand for the forward button.
        if (!IsGoal) gcom.StandsFor = map.forwardBtn;
        GetController("c2").Page = IsGoal ? "used" : "current";
        GetController("c4").IsOn = IsMonster(checkFinished: false);
        if (IsMonster(checkFinished: false) && AdventureRun.Run.NeedAin) Save.UpdateLevelPlayerInfoNeedAin(false);
    }

    public void ShowPlayed(bool usedUp)
    {
        IsOccupied = false;
        gcom.StandsFor = null;
        GetController("c4").IsOn = false;
        // Being used up goes before the result: a won node shows "used" when usedUp is true, and
        // "won" otherwise.
        GetController("c2").Page = usedUp ? "used" : save.iswin ? "won" : "lost";
        monsterGraph.Host(null);
        gcom.Graph("monsterEvilGraph").Host(null);
    }

    /// <summary>A beaten enemy falls; one that has won strikes once more and fades away.</summary>
    internal IEnumerator PlayAftermath(float atLeast)
    {
        // Without a figure there is nothing to act out, and the caller goes on at once.
        if (monsterGraph.Figure is not { } enemy) yield break;
        gcom.Graph("monsterEvilGraph").Host(null);
        if (save.iswin)
        {
            enemy.Play("dead");
            // The longer time counts: with atLeast 2 and a fall of 1.2 seconds, the wait is 2
            // seconds.
            yield return Wait.RealSeconds(Math.Max(atLeast, enemy.Duration("dead")));
            yield break;
        }
        yield return Wait.RealSeconds(enemy.Perform("attack1"));
        // The four channels sink together from 1 to 0 in half a second. The wait below keeps the
        // caller from going on before the enemy is gone.
        var fade = monsterGraph.TweenNumber(1, 0, FadeSeconds, v => enemy.Tint = new() { Ghost = true, Color = new(v, v, v, v) });
        yield return Wait.Until(() => !fade.IsRunning);
    }

    void ShowContent(ChallengeRoundInfo round)
    {
        switch (Kind)
        {
            case ChallengeType.Monster:
                ShowEnemy(round);
                break;
            case ChallengeType.MysteriousTrader:
                GetController("c1").Page = "figure";
                npcSkin = MysteriousTraderPanel.AnySkin();
                MysteriousTraderPanel.StandTrader(monsterGraph, npcSkin, TraderZoom).FlipX = true;
                break;
            case ChallengeType.Reward when round.reward is { type: RewardType.Box } chest && !save.rewarded:
                GetController("c1").Page = "figure";
                AdventureLooks.Stand(gcom.Graph("n676"), GameManager.InitChest((BoxType)chest.id, "idle3"), ChestZoom);
                break;
            case ChallengeType.Reward:
                GetController("c1").Page = "reward";
                gcom.Loader("n675").Source = round.reward?.GetIconUrl() ?? "";
                // A reward already taken frees the node, so StandingPoint puts the commander on
                // the stone instead of before it.
                IsOccupied = !save.rewarded;
                break;
            case ChallengeType.Question:
                GetController("c1").Page = "question";
                break;
            default:
                ShowEvent(round);
                break;
        }
    }

    void ShowEvent(ChallengeRoundInfo round)
    {
        if (Event == null) Log.Warning("随机事件获取失败！！！");
        // Random events have pictures of their own: icon 7 gives "event_7" for them and "event7"
        // for a fixed event. A missing icon or "0" gives "event1".
        string joint = round.type == ChallengeType.RandomEvent ? "_" : "";
        GetController("c1").Page = "event";
        gcom.Loader("n684").Source = Event?.icon is null or "" or "0" ? "ui://Lib/event1" : $"ui://Lib/event{joint}{Event.icon}";
    }

    void ShowEnemy(ChallengeRoundInfo round)
    {
        GetController("c1").Page = round.IsBoss ? "boss" : "enemy";
        gcom.Loader("guai").Source = "ui://Lib/guai" + (round.guaiicon is null or "" or "0" ? "pu" : round.guaiicon);
        // A round without units keeps its page and icon but gets no figure, aura or talk.
        if (round.herolist.FirstOrDefault() is not { } unit) return;

        // The goal is the last node, so the last round lies one before it: with 8 rounds there are
        // 10 nodes, and index 8 is the last fight.
        bool isLast = xindex == map.roundlists.Count - 2;
        float height = AdventureLooks.StandLeader(monsterGraph, round, isLast ? LastEnemyZoom : EnemyZoom, TallestEnemy);
        var aura = unit.ishero ? UIManager.InitFx("2D_Evil", new(100), isbattle: true, ignoreTimeScale: true) : null;
        gcom.Graph("monsterEvilGraph").Host(aura);
        var bubble = gcom.Child("talkGroup");
        // The bubble's lower edge meets the top of the figure: with the graph at 100, a height of
        // 300 and a bubble of 80, Y is -280.
        bubble.Y = monsterGraph.Y - height - bubble.Height;

        var lines = Data.GetChallengeMonsterTalkInfo(unit.id, unit.ishero);
        // A boss monster stays silent, as does a unit without lines.
        if (lines.Count > 0 && unit.GetInfo() is not MonsterInfo { boss: true }) talk = mono.StartSequence(ShowTalk(lines));
    }

    IEnumerator ShowTalk(List<ChallengeMonsterTalkInfo> lines)
    {
        var bubble = gcom.Child("talkGroup");
        var allowed = Wait.Until(() => !map.GetCantTalkState());
        while (true)
        {
            yield return allowed;
            // The upper bound of Next is exclusive; with the 1 added, pauses run from 5 to 14
            // seconds.
            yield return Wait.Seconds(chatter.Next(ShortestSilence, LongestSilence + 1));
            // Talk may have been forbidden during the pause, so the condition is waited for again.
            yield return allowed;
            // Once the fight is finished the sequence ends for good; a later Refresh may start a
            // new one.
            if (!IsMonster(checkFinished: true)) yield break;

            gcom.Text("talkText").Text = lines[chatter.Next(lines.Count)].content;
            bubble.Visible = true;
            yield return Wait.Seconds(TalkSeconds);
            bubble.Visible = false;
        }
    }
}
