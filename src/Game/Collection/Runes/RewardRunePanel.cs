/*
 * Lays out one face-down item for each granted rune, then turns them up in list order. Refresh
 * stores the list before Show because Init lays out from it. The panel is locked from Init until
 * Reveal has turned the last rune, so it cannot be closed halfway. Nothing here adds the runes to
 * the save.
 */
using System.Collections;

namespace Lampshore.Game;

/// <summary>Turns runes that have been granted face up, one after another.</summary>
public sealed class RewardRunePanel() : ScreenPanel<RewardRunePanel>("rewardget", "RewardRunePanel")
{
    /// <summary>
    /// The last of three runes turns after 40 + 2 × 25 = 90 fixed steps.
    /// </summary>
    const int StepsBeforeFirst = 40, StepsBetween = 25, MostInARow = 7;
    const float LargestZoom = 1.35f, RoomAcross = 1760, RoomDown = 620;

    public readonly List<RuneItem> rewarditemlist = [];

    List<RuneInfo> runeInfoList;

    /// <param name="onComplete">Runs once, after it has closed.</param>
    /// <param name="isdraw">They come from the machine, which stays in view.</param>
    public void Refresh(List<RuneInfo> rewardlist, Action? onComplete = null, bool isdraw = false)
    {
        runeInfoList = rewardlist;
        closeAct += onComplete;
        Show(true);
        GetController("c2").IsOn = isdraw;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;
        Lock(true);
        LayOut();
        gcom.Transition("t0").Play(() => mono.StartSequence(Reveal()));
    }

    void LayOut()
    {
        var list = gcom.List("list");
        // Ten runes give seven columns and a second row; an empty list still gets one column.
        list.Columns = Math.Clamp(runeInfoList.Count, 1, MostInARow);
        while (rewarditemlist.Count < runeInfoList.Count)
        {
            var item = new RuneItem(list.AddChild(UiPackages.Create("Lib", "Item")));
            item.ShowBack();
            rewarditemlist.Add(item);
        }
        // The tighter direction decides: a list 2200 wide and 310 high is scaled to 1760 / 2200 =
        // 0.8, and a small one grows to 1.35 at most.
        if (runeInfoList.Count > 0) list.SetScale(Math.Min(LargestZoom, Math.Min(RoomAcross / list.Width, RoomDown / list.Height)));
    }

    IEnumerator Reveal()
    {
        yield return Wait.FixedSteps(StepsBeforeFirst);
        foreach (var (index, rune) in runeInfoList.Index())
        {
            if (index > 0) yield return Wait.FixedSteps(StepsBetween);
            TurnUp(rewarditemlist[index], rune);
        }
        // Reached for an empty list too, after the first wait, so the panel can still be closed.
        GetController("c1").Page = "finished";
        Lock(false);
        control.showChooseBtn(true);
    }

    /// <summary>
    /// The item learns its rune here; until then it has shown its back. The count is fixed because
    /// a rune granted twice has two items.
    /// </summary>
    static void TurnUp(RuneItem item, RuneInfo rune)
    {
        Audio.PlaySound("ui/promotion4");
        item.Refush(rune, RuneItem.Look.Shown);
        item.ShowCount("x 1");
        item.GetController("c4").IsOn = rune.Level == RuneInfo.TopLevel;
        item.gcom.Graph("burst").Host(UIManager.InitFx($"StarExplosion{rune.Level}", new(100)));
        item.gcom.Transition("turn").Play();
    }
}
