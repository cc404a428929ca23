/*
 * Moves the view from one field to another and fills the bench cells from the field that is shown.
 * A move goes through PlayChangeFieldTrans, which holds the keys while the curtain plays and then
 * runs the given action. ChangeFieldRefresh redraws the labels, bench and buttons for a field.
 * InitBench must have built the cells before that, with ids that count from 1 in list order.
 */
namespace Lampshore.Game;

// Going from one field to another, and the bench, which is always that of the field on the screen.
public sealed partial class BattlePanel
{
    const string CurtainFalls = "curtain";

    public readonly List<ReadyHeroGrid> readyherolist = [];

    Transition Curtain => gcom.Transition("changefield");

    public void LookAt(BattleField field) => PlayChangeFieldTrans(() => field.ChangeTo(true));

    /// <summary>Draws the curtain, behind which the action runs. A change that was still waiting for it is dropped.</summary>
    public void PlayChangeFieldTrans(Action overAct)
    {
        // Read now and handed to RunLate, because the value may be different by the time the
        // curtain's callback runs.
        bool forPlayer = UIControlG.IsPlayersDoing;
        Curtain.Stop();
        UIControlG.HoldKeys(CurtainFalls);
        Curtain.Play(() =>
        {
            UIControlG.ReleaseKeys(CurtainFalls);
            gcom.Transition("reveal").Play();
            UIControlG.RunLate(forPlayer, overAct);
        });
    }

    public void StopChangeFieldTrans()
    {
        Curtain.Stop();
        // A stopped curtain no longer reaches the callback that releases the keys, so they must be
        // released here or they would stay held.
        UIControlG.ReleaseKeys(CurtainFalls);
    }

    public void ChangeFieldRefresh(BattleField field, bool first)
    {
        RefreshCoin(field, 0);
        RefreshHeroCount(field);
        RefreshRoundNote(field);
        RefreshRound(Match.round);
        RefreshEquipButtonState(field, forceNotGrayed: false);
        if (Match.battletype == BattleType.BattleTest) RefreshFieldDegree(field);
        ShowHead(self.Component("selficon"), $"{field.player.chessplayer}");
        self.Text("selfname").Text = field.player.playername;
        RefreshFieldChosen();

        bool fights = field.progress is RoundProgress.FIGHTING1 or RoundProgress.FIGHTING2;
        // Room is made only for a fight on the player's own field. While somebody else's fight is
        // watched, the list and the top bar stay, though the ready list is hidden for either.
        if (!first) MakeRoom(fights && field == Mine);
        HideReadyList(fights);
        RefreshReadyHero(field, 0);
        if (!first) ChangeFieldBtns(field);
    }

    public void LookBtn()
    {
        // The test battle skips the choice panel and goes straight to the last field that is not
        // the player's own; without one, nothing happens.
        if (Match.battletype != BattleType.BattleTest) LookOtherPanel.GetInstance().Show(true);
        else if (Match.fieldlist.FindLast(field => !field.isSelf()) is { } other) LookAt(other);
    }

    public void LeaveBtn() => LookAt(Mine);

    /// <param name="appointpos">The one cell that has changed, from 1; 0 for all.</param>
    public void RefreshReadyHero(BattleField field, int appointpos)
    {
        foreach (var cell in readyherolist.Where(cell => appointpos == 0 || cell.id == appointpos))
        {
            // Cell ids start at 1 and list positions at 0, so cell 3 takes entry 2. Cells beyond
            // the end of the list get null and are cleared.
            if (field.readyherolist.ElementAtOrDefault(cell.id - 1) is { } hero) cell.SetHero(hero);
            else cell.Clear();
        }
    }

    /// <summary>
    /// Null when the hero is not on the bench, which PointOf uses to fall back to the board.
    /// </summary>
    public ReadyHeroGrid? GetReadyHeroGrid(Hero h) => readyherolist.Find(cell => cell.hero == h);

    public void ShowFightsBegin()
    {
        ShowBtnsVisible(true);
        HideStatusList(true);
    }

    /// <summary>Slides the list of participants and the top bar out of the way, or back.</summary>
    public void MakeRoom(bool room)
    {
        HideStatusList(room);
        if (room) HideBattleTopInfo();
        else ShowBattleTopInfo();
    }

    void InitBench()
    {
        readyHeroListGroup = gcom.Child("ReadyHeroListGroup");
        readyHeroListGroup.Visible = !Match.HasFixedTeam && Match.battletype != BattleType.GUIDE00;
        for (int id = 1; id <= GameConfig.GetInstance().HeroGridNum(); id++)
        {
            var cell = new ReadyHeroGrid(id);
            cell.Init(gcom.List("readyhero").AddChild(UiPackages.Create("battle", "Bench")));
            readyherolist.Add(cell);
        }
        // The cells form one row in id order, so the table's nowX is the cell's list index, on
        // which FocusBenchSlot and the left and right steps rely.
        controlreadyhero.Fill(readyherolist.Count, readyherolist.Select(cell => cell.gcom));
    }
}
