/*
 * Two small panels, each left by a close button that also answers the back key. The first reads
 * the current run: Init sets the region and the commander, then Refresh fills the rows for bench
 * and board through Fill. The second has nothing but its button.
 */
namespace Lampshore.Game;

/// <summary>The heroes on the run's bench and board. No screen opens it yet.</summary>
public sealed class CurrentDetailPanel() : ScreenPanel<CurrentDetailPanel>("Challenge", "CurrentDetialPanel")
{
    /// <summary>
    /// Heroes beyond these counts are not drawn, as each needs a slot named in the layout.
    /// </summary>
    const int HandSlots = 6, TeamSlots = 8;
    const float HeroZoom = 110, TallestHero = 210, CommanderZoom = 110;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;
        SetControllerState("region", AdventureLooks.RegionOf(AdventureRun.Run.SceneID));
        AdventureLooks.StandCommander(gcom.Graph("commander"), Save.account.ChessPlayerId, CommanderZoom).FlipX = true;
        Refresh();
    }

    public void Refresh()
    {
        Fill("hand", AdventureRun.Run.handlist.Take(HandSlots));
        Fill("team", AdventureRun.Run.teamlist.Take(TeamSlots));
    }

    /// <summary>
    /// Writes only as many slots as there are heroes; those after the last stay as they are.
    /// </summary>
    void Fill(string row, IEnumerable<RoundHeroInfo> heroes)
    {
        foreach (var (index, hero) in heroes.Index())
        {
            // Slots count from 1, so the third hero on the bench goes to "hand3".
            var slot = gcom.Component($"{row}{index + 1}");
            var info = Data.herolist.Known(hero.id);
            slot.Controller("lock").IsOn = true;
            slot.Controller("c1").IsOn = true;
            // Controller pages start at 0 and these values at 1: vocation 2 shows page 1.
            slot.Controller("vocation").Index = (int)info.vocation - 1;
            slot.Controller("quality").Index = (int)info.quality - 1;
            slot.Text("nameText").Text = info.name;
            slot.List("star").ItemCount = hero.star;
            AdventureLooks.Stand(slot.Graph("heroIconGraph"), new(hero.id, true), hero.star, HeroZoom, TallestHero);
        }
    }
}

/// <summary>Says that a node holds nothing. No screen opens it yet.</summary>
public sealed class ChallengeNothingPanel() : ScreenPanel<ChallengeNothingPanel>("Challenge", "ChallengeNothingPanel")
{
    public override void Init(UiComponent component)
    {
        base.Init(component);
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;
    }
}
