/*
 * Compares what the heroes of both teams did in the round just fought. Refresh gathers the
 * tallies, shows the screen and lets the bars grow; when they are full, the confirm button appears
 * and a countdown starts that closes the screen by itself. Closing leads through closeAct to the
 * standings, which receive roundOver, or in training straight to roundOver. Without a single tally
 * the screen is skipped.
 */
namespace Lampshore.Game;

/// <summary>After a round of a match: what each hero of the two teams has dealt, healed and taken.</summary>
public sealed class RoundDpsPanel() : ScreenPanel<RoundDpsPanel>("battle", "RoundDpsPanel")
{
    const int RowsPerSide = 6;

    /// <summary>The best value of each kind fills its bar in so long, and the others rise at the same speed.</summary>
    const float FillSeconds = 1.5f;

    const float WaitSeconds = 10;
    const string Won = "[color=#00FF66]胜利[/color]", Lost = "[color=#CC3333]失败[/color]";

    /// <summary>
    /// Pairs the name of a row's bar with the value it shows. Each kind is scaled by its own
    /// maximum, so healing is not dwarfed by damage.
    /// </summary>
    static readonly (string Bar, Func<HeroTally, float> Value)[] kinds =
        [("dps", tally => tally.dps), ("hps", tally => tally.hps), ("tps", tally => tally.tps)];

    Countdown countdown;

    /// <param name="roundOver">Runs once, when this screen and the standings that follow it have closed.</param>
    public void Refresh(Action roundOver)
    {
        var mine = BattleManager.Mine;
        var own = mine.GetHeroListSortByStarQuality(TeamType.SELF);
        var rivals = mine.GetHeroListSortByStarQuality(TeamType.RIVAL);
        List<HeroTally> all = [.. own, .. rivals];
        if (all.Count == 0)
        {
            ShowStandings();
            return;
        }
        // Set before the screen is shown, so that closing it by button or countdown finds its
        // successor.
        closeAct = BattleManager.GetInstance().battletype == BattleType.BattleTrain ? roundOver : ShowStandings;
        Show(true);
        Audio.PlaySound("battle/SE_DOCTOR_goodpill");

        // The result is read from the winning streak: one or more means that the player won, and
        // the rival's side gets the opposite.
        bool won = mine.serialwincount >= 1;
        GetController("won").IsOn = won;
        // The longer team sets the number of rows, up to the limit: 4 against 5 gives 5, and 4
        // against 8 gives 6.
        SetControllerState("rows", Math.Min(Math.Max(own.Count, rivals.Count), RowsPerSide));
        ShowSide("self", mine.player.playername, won, own, all);
        ShowSide("rival", mine.GetRivalName(checkMirror: true), !won, rivals, all);
        ShowMagicCards("SelfEquipList", mine.player);
        // A round against monsters has no rival player whose cards could be shown.
        if (mine.monsterround == null && mine.rival != null) ShowMagicCards("RivalEquipList", mine.rival.player);

        // Waits in real time for the longest bar to fill. If nobody dealt damage, the button comes
        // at once.
        if (all.Exists(tally => tally.dps > 0)) mono.RunDelayedReal(FillSeconds, ShowConfirmButton);
        else ShowConfirmButton();

        void ShowStandings() => RoundReportPanel.GetInstance().Open(roundOver);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;
        // Shows the full time already, but the clock stands still until ShowConfirmButton runs it.
        countdown = Countdown.On(gcom.Progress("time"), WaitSeconds, WaitSeconds);
    }

    void ShowConfirmButton()
    {
        control.backBtn.Visible = true;
        // The button was hidden until now, so the focus table has to be refreshed after it becomes
        // visible.
        control.refresh(ani: false);
        countdown.Run(Close);
    }

    void ShowMagicCards(string list, Player holder)
    {
        // Goes through the whole bag, so unused slots appear as empty items and the list keeps its
        // length.
        for (int slot = 0; slot < Player.BagSize; slot++)
        {
            var item = EquipItem.On(gcom.List(list).AddItem());
            if (slot < holder.equipBagList.Count) item.RefreshMagicCard(holder.equipBagList[slot].id);
            else item.Refresh(EquipItem.WithName, state: false);
        }
    }

    /// <param name="all">The heroes of both sides, also those without a row, set the scale.</param>
    void ShowSide(string side, string name, bool won, List<HeroTally> team, List<HeroTally> all)
    {
        gcom.Text($"{side}NameText").Text = name;
        gcom.Text($"{side}StateText").Text = won ? Won : Lost;
        for (int index = 0; index < RowsPerSide; index++)
        {
            var row = gcom.Component($"{side}Dps{index}");
            row.Visible = index < team.Count;
            if (row.Visible) ShowHero(row, team[index], all);
        }
    }

    static void ShowHero(UiComponent row, HeroTally tally, List<HeroTally> all)
    {
        var hero = tally.hero;
        row.Text("name").Text = hero.heroinfo.name;
        row.Text("lv").Text = $"lv{hero.lv}";
        var head = row.Component("heroHead");
        HeroIcon.ShowHead(head, hero.heroinfo);
        head.Controller("star").Index = hero.star;
        // The floor of 1 avoids a division by zero when no hero has a value of this kind.
        foreach (var (bar, value) in kinds) Fill(row.Progress(bar), value(tally), Math.Max(all.Max(value), 1));
    }

    static void Fill(UiProgressBar bar, float value, float highest)
    {
        Show(0);
        // The time grows with the value, which gives the bars one speed: 200 with a highest of 800
        // takes 0.375 s and stops at a quarter, while 800 takes the full 1.5 s.
        bar.TweenNumber(0, value, value / highest * FillSeconds, Show).Eased(Ease.Linear);

        void Show(float reached)
        {
            bar.Value = reached / highest * bar.Max;
            bar.Text("value").Text = $"{MathF.Round(reached)}";
        }
    }
}
