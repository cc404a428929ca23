/*
 * Lists the tiers as buttons and hands the opponents of the chosen one on. Each row of actlist
 * holds a function, not a list, so the opponents are looked up at the click and anew each time.
 * Refresh stores the receiver for this showing, replacing the one before, and ChooseAIFight later
 * calls it or falls back to BattleMatchPanel.
 */
namespace Lampshore.Game;

/// <summary>Lets a tester choose the tier of a ranked match's opponents.</summary>
public sealed class ChooseRankPanel() : TestScreen<ChooseRankPanel>("ChooseRankPanel")
{
    /// <summary>
    /// The first row asks for one opponent fewer than a match has players, because the player is
    /// one of them; the other rows go by a lowest and a highest rank.
    /// </summary>
    static readonly (string Title, Func<List<AIInfo>> Opponents)[] actlist =
    [
        ("正常匹配", () => Data.GetPKTargetList(BattleManager.RankedPlayers - 1, aiList: null)),
        ("大乱斗", Ranks(1, 100)),
        ("青铜局", Ranks(1, 5)),
        ("白银局", Ranks(6, 10)),
        ("黄金局", Ranks(11, 15)),
        ("铂金局", Ranks(16, 20)),
        ("钻石局", Ranks(21, 25)),
        ("星耀局", Ranks(26, 30)),
        ("星耀+王者局", Ranks(26, 31)),
    ];

    Action<List<AIInfo>>? _overAct;

    /// <param name="overAct">Without one, the chosen tier's opponents go to the match-making.</param>
    public void Refresh(Action<List<AIInfo>>? overAct)
    {
        _overAct = overAct;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var list = gcom.List("list");
        foreach (var (title, opponents) in actlist)
        {
            var button = list.AddItem();
            button.Title = title;
            button.SetClick(() => ChooseAIFight(opponents()));
        }
        SetFocusRow(list.Items);
        BindClose("closeBtn");
    }

    public void ChooseAIFight(List<AIInfo> list)
    {
        // Closing comes first, so the panel is gone before the receiver or the match-making opens
        // a screen.
        Close();
        Log.Info($"选定阶段的对手有{list.Count}个");
        Audio.PlaySound("ui/SE_GACHA_SUMMON_Flip_Tier3");
        if (_overAct != null) _overAct(list);
        else BattleMatchPanel.GetInstance().Refresh(BattleManager.RankedPlayers, list);
    }

    /// <summary>No button starts it. The loading screen takes the lobby and the hub away.</summary>
    public void EnterMonsterRound()
    {
        Close();
        App.backtype = BackMainType.Rank;
        BattleManager.GetInstance().StartRankBattle(BattleType.MonsterRound, BattleManager.RankedPlayers);
    }

    /// <summary>
    /// Keeps the bounds and queries later: Ranks(6, 10) touches no data until its button is
    /// clicked.
    /// </summary>
    static Func<List<AIInfo>> Ranks(int lowest, int highest) => () => Data.GetPKTargetList(lowest, highest);
}
