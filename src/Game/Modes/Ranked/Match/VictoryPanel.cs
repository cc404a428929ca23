/*
 * Shows the winning team, the commander and an animated emblem, and runs a callback when the panel
 * closes. Refresh stores the callback and shows the panel; Init fills it from the live field or,
 * if there is none, from the interrupted match in the save.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Celebrates the last one standing.</summary>
public sealed class VictoryPanel() : ScreenPanel<VictoryPanel>("vic", "VictoryPanel")
{
    const float EmblemScale = 84, FireworkScale = 150, IdleSpeed = .7f;

    Action? onComplete;

    /// <param name="type">0 for a match, 1 for any other victory.</param>
    public void Refresh(int type, Action? onComplete)
    {
        this.onComplete = onComplete;
        Show(true);
        // Any type outside 0 and 1 is pulled to the nearer of the two.
        SetControllerState("c1", Math.Clamp(type, 0, 1));
        if (type <= 0)
        {
            BattlePanel.Current?.RefreshRoundNote("");
            ResultSounds.EndFightMusic(won: true);
        }
        Audio.PlaySound("battle/shengli");
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;

        var team = BattleField.mine.Exists() ? BattleRecordHeroInfo.Of(BattleField.mine) : Save.account.midQuitInfo?.GetMyBattleRecordHeroInfo();
        RankedLooks.ShowTeam(gcom.List("team"), team);
        // Without a team the list is empty, and the commander is passed on without fighters.
        IEnumerable<(int Id, int Star)> fighters = team?.heroIds.Zip(team.heroStars) ?? [];
        // Sorting by star comes first so that DistinctBy keeps the best copy of a hero: (5, 1),
        // (5, 3), (7, 2) becomes (5, 3), (7, 2).
        AdventureLooks.StandWinners(gcom, Save.account.ChessPlayerId, fighters.OrderByDescending(hero => hero.Star).DistinctBy(hero => hero.Id));
        gcom.Text("winner").Text = GameManager.WithoutMarkup(Save.account.nickname);

        var emblem = GameManager.InitUISkeleton("victory", animationName: null, EmblemScale);
        emblem.Clock = FigureClock.Real;
        emblem.Play("victory4");
        emblem.Queue("idle", loop: true);
        gcom.Graph("victory").Host(emblem.Owner);
        // Slowed down only after the opening animation has had its full time; set at once, the
        // speed would stretch that one too.
        mono.RunDelayedReal(emblem.Duration("victory4"), () => emblem.Speed = IdleSpeed);
        openAct = () => gcom.Graph("fxf").Sparkle("CFXR Firework 3", FireworkScale);
    }

    protected override void Closed() => Guard.Run(onComplete);
}
