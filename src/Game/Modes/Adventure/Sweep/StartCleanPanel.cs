/*
 * Shows a sweep whose price and rewards were settled before it got here, so closing early loses
 * nothing. Open stores the sweep and starts StartClean, which adds a row, has the commander fell a
 * monster and then marks the row as done, once for each clear. Finish ends it, from the button or
 * after the last row, and hands the grant to the reward screen. The material count is a running
 * number for display.
 */
using System.Collections;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>Acts out a <see cref="Sweep"/>: for each clear the commander fells a monster, and a row of rewards appears.</summary>
public sealed class StartCleanPanel() : ScreenPanel<StartCleanPanel>("Clean", "StartCleanPanel")
{
    const int Dummy = 1001;
    const float CommanderZoom = 185, DummyZoom = 185, Haste = 1.5f;
    const float LargestReward = .74f, RewardsWidth = 750;

    static readonly Wait afterLastRow = Wait.RealSeconds(1.5f);

    Sweep sweep;
    /// <summary>
    /// The first is the caller's item and is just read; the second is this panel's own copy, whose
    /// count is changed.
    /// </summary>
    EquipMaterialItem? materialItemFromOther, currentMaterial;
    int beforecount;
    UiList textlist;
    UiComponent closeBtn;

    /// <param name="materialItem">The material that the player is collecting, if any. It counts up from <paramref name="held"/>.</param>
    public void Open(Sweep sweep, EquipMaterialItem? materialItem = null, int held = 0)
    {
        // The fields are filled before Show, because Init reads the sweep and the wanted material.
        this.sweep = sweep;
        materialItemFromOther = materialItem;
        beforecount = held;
        Show(true);
        // Started after Show, since the sequence uses the list and button that Init finds.
        mono.StartSequence(StartClean());
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        textlist = gcom.List("list");
        closeBtn = Bind("CloseBtn", Finish);
        SetFocusRow(closeBtn).backBtn = closeBtn;
        SetControllerState("region", AdventureLooks.RegionOf(sweep.Scene));

        gcom.Child("material").Visible = materialItemFromOther != null;
        if (materialItemFromOther is not { } wanted) return;
        currentMaterial = new(gcom.Component("material"), wanted.materialId, equipId: 0, MaterialNeed.Given, wanted.needCount);
        ShowMaterial(currentMaterial);
    }

    IEnumerator StartClean()
    {
        var commander = AdventureLooks.StandCommander(gcom.Graph("n4.chess"), Save.account.ChessPlayerId, CommanderZoom);
        commander.Speed = Haste;
        foreach (var (index, rewards) in sweep.Rows.Index())
        {
            var row = AddRow(index, rewards);
            yield return Fell(commander);
            row.Controller("c1").Page = "done";
            Audio.PlaySound("ui/BM_cardFlip");
            CountMaterial(rewards);
        }
        closeBtn.Title = "扫荡完成";
        commander.Perform("victory");
        yield return afterLastRow;
        Finish();
    }

    IEnumerator Fell(Figure commander)
    {
        var place = gcom.Graph("n4.target");
        var monster = AdventureLooks.Stand(place, GameManager.InitMonster(Dummy), DummyZoom);
        monster.FlipX = true;
        monster.Speed = Haste;
        monster.Play("attack1", loop: true);
        commander.Perform("attack");
        // The wait lasts until the blow lands. At a speed of 1.5, an event at 0.6 seconds comes
        // after 0.4.
        yield return Wait.RealSeconds(commander.EventsOf("attack")[0].Time / Haste);
        monster.Play("dead");
        yield return Wait.RealSeconds(monster.Duration("dead") / Haste);
        place.Host(null);
    }

    /// <summary>The rows lie above the button, so that up leads back through them. A player who is doing so is left there.</summary>
    UiComponent AddRow(int index, List<Reward> rewards)
    {
        var row = textlist.AddItem();
        row.Controller("c1").Page = "running";
        row.Text("title").SetVar("count", index + 1);
        row.Text("des").Text = string.Concat(rewards.Select(reward => $"{reward.GetName()}*{reward.count}    "));
        var pictures = row.List("picLIst");
        StageRewards.Show(pictures, rewards);
        // Measured after the list is filled: a width of 1500 gives a scale of .5, while 900 would
        // give .83 and is held at .74.
        pictures.SetScale(Math.Min(LargestReward, RewardsWidth / pictures.Width));

        // Read before Fill, which sets the focus anew. For the third row, index 2, the rows take
        // places 0 to 2 and the button place 3; the focus goes there if it was on the button, else
        // it keeps its place.
        bool follows = control.nowBtn?.gobj == closeBtn;
        control.Fill(1, [.. Enumerable.Range(0, index + 1).Select(i => textlist[i]), closeBtn], startY: follows ? index + 1 : control.nowY);
        if (follows) textlist.Scroll.ScrollTo(row, animated: true);
        return row;
    }

    void CountMaterial(List<Reward> rewards)
    {
        if (currentMaterial == null) return;
        // The row's rewards are not merged, so the same material may occur more than once and is
        // summed.
        beforecount += rewards.Where(reward => reward.type == RewardType.Material && reward.id == currentMaterial.materialId)
            .Sum(reward => reward.count);
        ShowMaterial(currentMaterial);
    }

    void ShowMaterial(EquipMaterialItem material)
    {
        // Without a needed amount there is nothing to compare with, and the bare number is shown.
        if (material.needCount > 0) material.SetHavingCount(beforecount);
        else material.countText.Text = $"{beforecount}";
    }

    /// <summary>The screens below redraw their counts when they get the focus back.</summary>
    void Finish()
    {
        // The button and the end of the sequence both lead here; whichever comes second must not
        // open the reward screen again.
        if (IsDismissed) return;
        CloseAtOnce();
        // The grant has already been given by Sweep.Pay, hence dontsave.
        RewardPubPanel.GetInstance().Refresh(sweep.Grant.Rewards, dontsave: true, sweep.Grant.Steps, islvup: sweep.RaisesLevel);
    }
}
