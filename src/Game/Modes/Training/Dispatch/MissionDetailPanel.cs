/*
 * Lets the player fill a mission's hero slots, compare the team with the mission's demands, and
 * start it. Open copies the mission, and Init builds the slots and the fixed texts. A click on a
 * slot opens SendCardChoosePanel, which calls back into Assign for a chosen hero and into
 * RefreshRatingChange for a previewed one. Confirm checks the team and leads to StartMission,
 * where Errands.Start writes the copy to the save. Slot indexes count from 1, places in heroIdList
 * from 0.
 */
namespace Lampshore.Game;

/// <summary>A mission that has not been started. Its team is put together on a copy, so nothing is saved before the start.</summary>
public sealed class MissionDetailPanel() : ScreenPanel<MissionDetailPanel>("send", "MissionDetailPanel")
{
    const float FigureScale = 92;

    /// <summary>The pages of a value's controller "State".</summary>
    enum Trend { None, Rises, Falls }

    SendMissionSave missionsave;
    /// <summary>
    /// Doubles as the guard against a second start: StartMission and CloseIfWithdrawn set it to
    /// null, after which StartMission returns at once.
    /// </summary>
    Action? onSureAct;
    /// <summary>
    /// The preview icon, laid over the slot that a hero from the list would take; hidden while
    /// nothing is previewed.
    /// </summary>
    HeroIcon heroIcon0;

    public List<HeroIcon> heroiconlist { get; private set; }

    public UiComponent sureBtn { get; private set; }

    SendMissionInfo Info => missionsave.GetInfo();

    public void Open(SendMissionSave mission, Action started)
    {
        missionsave = new(mission);
        // Gives each slot an entry, with 0 for an empty one. IsFullHero searches for that 0, and
        // RefreshUi pairs slots with entries by position.
        missionsave.heroIdList.PadTo(SendMissionSave.Places);
        onSureAct = started;
        Show(true);
        SendGuide.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        heroIcon0 = ErrandLooks.IconOn(gcom.Component("heroicon0"), 0);
        heroiconlist = ErrandLooks.PlacesOn(gcom);
        foreach (var slot in heroiconlist) slot.onclick = () => ChangeHero(slot);
        sureBtn = Bind("SureBtn", Confirm);
        UIManager.AddTvBtnG(sureBtn).ShowV = false;
        SetFocusRow().FillRows([heroiconlist.ConvertAll(slot => slot.gcom), [sureBtn]]).backBtn = Bind("CloseBtn", Close);

        gcom.Text("nametext").Text = Info.name;
        gcom.Text("destext").Text = "任务描述：" + Info.des;
        gcom.Text("timetext").Text = ErrandLooks.Duration(Info.needTime);
        // Qualities count from 1 and controller pages from 0, so quality 1 shows page 0.
        SetControllerState("c1", (int)Info.missionquality - 1);
        RewardItem.Fill(gcom.List("rewardList"), Info.WinRewards());
        RewardItem.Fill(gcom.List("rewardListBase"), Info.FailRewards());
        ShowGoal();
        RefreshUi();
    }

    /// <summary>Without any check.</summary>
    public void StartMission()
    {
        if (onSureAct is not { } started) return;
        onSureAct = null;
        SendCardChoosePanel.Current?.CloseAtOnce();
        Close();
        // Start answers false when the board's slot no longer holds this mission unstarted. The
        // panel is closed by then, and the caller's action is not run.
        if (!Errands.Start(missionsave)) return;
        Audio.PlaySound("ui/getNeeded");
        started();
    }

    /// <summary>For a new day, which may have dealt another mission into its slot.</summary>
    public void CloseIfWithdrawn()
    {
        // An emptied slot gives null, which differs from the id too and so closes the panel as
        // well.
        if (Save.GetSendMissionSaveByIndex(missionsave.index)?.id == missionsave.id) return;
        onSureAct = null;
        SendCardChoosePanel.Current?.CloseAtOnce();
        Close();
    }

    /// <summary>The first empty slot, from 1; 0 when there is none.</summary>
    public int IsFullHero() => missionsave.heroIdList.IndexOf(0) + 1;

    /// <summary>
    /// Counts the copy's team on top of the save's number, since the copy is not saved yet. With 8
    /// heroes owned, 5 from the save and 3 on the team, 8 &lt; 8 is false and nobody is left to
    /// choose.
    /// </summary>
    public bool IsHaveCanUseHero() => Save.IsCanUseSendMission() + missionsave.Team().Count < Save.GetMyHerolist().Count;

    /// <summary>Shows what the hero would change in that slot.</summary>
    public void RefreshRatingChange(HeroIcon slot, int heroId)
    {
        // Slot indexes start at 1 but places at 0: slot 3 is place 2.
        ShowValues(slot.Index - 1, heroId);
        heroIcon0.gcom.XY = slot.gcom.XY;
        heroIcon0.gcom.Visible = true;
        heroIcon0.Refresh(heroId, showvocation: true, save: false);
        heroIcon0.GetController("c8").Page = slot.herosave == null ? "filling" : "replaced";
    }

    public void CancelRatingChange()
    {
        heroIcon0.gcom.Visible = false;
        ShowValues();
    }

    /// <summary>Makes room for the list of heroes, or takes it back.</summary>
    public void ShowPosition(bool open)
    {
        GetController("c2").IsOn = open;
        gcom.Transition(open ? "tleft" : "tright").Play();
        if (!open) SendGuide.Resume();
    }

    /// <summary>Marks the slot that is being filled, if any.</summary>
    public void ShowChooseIcon(HeroIcon? marked) =>
        heroiconlist.ForEach(slot => slot.GetController("c8").Page = slot == marked ? "filling" : "plain");

    void ShowGoal()
    {
        // A null or empty monster list leaves the signpost standing; otherwise the first monster
        // takes its place.
        if (Info.monsterid is not [var id, ..]) return;
        var monster = GameManager.InitMonster(id);
        monster.FlipX = true;
        gcom.Graph("goal").Host(monster.Owner, FigureScale);
        gcom.Child("signpost").Visible = false;
    }

    void RefreshUi()
    {
        foreach (var (slot, id) in heroiconlist.Zip(missionsave.heroIdList))
        {
            slot.Refresh(id, showvocation: true);
            ErrandLooks.Stand(gcom.Graph($"figure{slot.Index}"), id, FigureScale);
        }
        // Hides any preview and recomputes the values, which the changed team has made stale.
        CancelRatingChange();
    }

    /// <summary>Of the team as it is, or as it would be with that hero in that place (from 0).</summary>
    void ShowValues(int place = Errands.NoChange, int heroId = 0)
    {
        // Each value is worked out for the supposed team, and its change is the difference from
        // the team as it is. If 2 heroes fit now and 3 would with the previewed one, the change is
        // 1 and the trend rises. Without a preview both sides are equal, so no trend shows.
        int count = missionsave.GetConditionCount(place, heroId);
        int power = missionsave.GetHeroListPower(place, heroId);
        bool isSure = missionsave.IsSure(place, heroId);

        string condition = ErrandLooks.Judged(count, count >= Info.heroCount) + $"/{Info.heroCount}名{Info.GetConditionDes()}";
        ShowValue("conditiontext", condition, count - missionsave.GetConditionCount());
        string strength = ErrandLooks.Judged(power, isSure) + $"/{Info.fightPower}";
        ShowValue("fightpowertext", strength, power - missionsave.GetHeroListPower(Errands.NoChange, 0));
        // false sorts before true, so CompareTo is positive when the change would make success
        // sure, negative when it would lose that, and 0 otherwise.
        ShowValue("successtext", ErrandLooks.Rating(isSure), isSure.CompareTo(missionsave.IsSure()));
    }

    void ShowValue(string name, string value, int change)
    {
        var box = gcom.Component(name);
        box.Text("n77").Text = value;
        box.Controller("State").Index = (int)(change > 0 ? Trend.Rises : change < 0 ? Trend.Falls : Trend.None);
        if (change != 0) box.Transition("t0").Play();
    }

    void ChangeHero(HeroIcon slot)
    {
        // A filled slot opens the list even when no hero is free, because choosing a member there
        // takes them off the team.
        if (slot.herosave == null && !IsHaveCanUseHero())
        {
            Ui.Notice("没有可以派遣的英雄");
            return;
        }
        SendCardChoosePanel.GetInstance().Open(heroId => Assign(slot, heroId), missionsave, slot);
        ShowChooseIcon(slot);
    }

    /// <summary>A hero who is on the team already leaves it, whichever slot is being filled.</summary>
    void Assign(HeroIcon slot, int heroId)
    {
        int own = missionsave.heroIdList.IndexOf(heroId);
        // IndexOf counts from 0 while SetHeroOff takes the slot number from 1, hence the added 1.
        if (own >= 0) missionsave.SetHeroOff(own + 1);
        else missionsave.SetHeroId(slot.Index, heroId);
        RefreshUi();
    }

    void Confirm()
    {
        // Too few fitting heroes block the start outright, whereas a team that is not sure to win
        // only has to confirm a warning.
        if (missionsave.GetConditionCount() < Info.heroCount)
            Ui.Notice($"需要{GameManager.Digits(Info.heroCount, isWhite: false)}名{Info.GetConditionDes()}");
        else if (missionsave.IsSure()) StartMission();
        else Ui.AddNoticePanel("战力未达到目标要求，有可能任务失败，是否继续?", showno: true, StartMission);
    }
}
