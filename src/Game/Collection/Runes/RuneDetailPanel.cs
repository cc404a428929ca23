/*
 * Shows one rune with its held count, its prices and the player's pieces, and changes the stock
 * through RuneStock once the player has confirmed. Make and Break stop if RuneStock returns false,
 * and otherwise redraw from the save. After making, the piece label jumps to the saved number.
 * After breaking, it keeps the old number until the flying pieces start the count.
 */
namespace Lampshore.Game;

/// <summary>One rune, to be made from pieces or broken into them.</summary>
public sealed class RuneDetailPanel() : ScreenPanel<RuneDetailPanel>("Rune", "RuneDetailPanel")
{
    const float CountUpSeconds = .6f;

    RuneInfo info;
    RuneItem item;
    Tween? countUp;

    /// <summary>Behind the save while pieces are on their way to the label.</summary>
    int shownPieces;

    UiComponent RuneNum => gcom.Component("RuneNum");

    public void Open(RuneInfo? rune)
    {
        // Without a rune, or without a save entry for it, the panel does not open.
        if (rune == null || Save.GetRuneSave(rune.ID) == null) return;
        info = rune;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        SetFocusGrid(columns: 1, Bind("ResolveBtn", AskToBreak), Bind("ComposeBtn", AskToMake)).backBtn = Bind("CloseBtn", Close);
        item = new RuneItem(gcom.Component("Rune")).Refush(info, RuneItem.Look.Shown);
        item.ShowCount("");
        gcom.Text("Level").Text = $"{info.Level}";
        gcom.Text("ComposeBtn.price").Text = $"-{info.composecost}";
        gcom.Text("ResolveBtn.price").Text = $"+{info.resolveget}";
        RefreshRuneHaveState(withPieces: true);
    }

    protected override void Closed() => Ui.StopFly();

    /// <summary>
    /// With withPieces false the piece label is left alone, for the flight to update later.
    /// </summary>
    void RefreshRuneHaveState(bool withPieces)
    {
        int held = RuneStock.Held(info);
        gcom.Text("HaveCount").Text = $"{held}";
        item.GetController("c3").IsOn = held < 1;
        gcom.Component("ResolveBtn").Controller("state").Page = held < 1 ? "locked" : "up";
        gcom.Component("ComposeBtn").Controller("short").IsOn = !RuneStock.CanMake(info);
        if (!withPieces) return;
        // A count still running would overwrite the new number at its next step.
        countUp?.Kill();
        ShowPieces(Save.account.runepiece);
    }

    void ShowPieces(int pieces)
    {
        shownPieces = pieces;
        RuneNum.Title = $"{pieces}";
    }

    void AskToMake()
    {
        if (RuneStock.CanMake(info)) Ui.AddNoticePanel("是否要制作符文?", showno: true, Make);
        else Ui.Notice("所需符文碎片不足");
    }

    void Make()
    {
        // The dialog lies between the first check and this, so RuneStock has the last word.
        if (!RuneStock.Make(info)) return;
        Ui.RefreshAccount();
        RefreshRuneHaveState(withPieces: true);
        PieceFullAniPanel.GetInstance().RefreshRune(() => NewHeroPanel.GetInstance().Refresh(info, closed: null));
    }

    void AskToBreak()
    {
        if (RuneStock.Held(info) < 1)
        {
            Ui.Notice("符文数量不足,无法继续分解");
            return;
        }
        // The focus comes here by itself, so OK alone must not cost a rune.
        string question = RuneStock.IsInUse(info) ? "该符文已在符文页配置\n是否继续分解?" : "是否要分解符文?";
        Ui.AddNoticePanel(question, showno: true, Break, defaultno: true);
    }

    void Break()
    {
        if (!RuneStock.Break(info)) return;
        Ui.RefreshAccount();
        // With 100 pieces shown and 120 in the save, the label stays at 100 here, and
        // RunePieceCountUpEffect then counts it up to 120.
        RefreshRuneHaveState(withPieces: false);
        gcom.Transition("break").Play();
        mono.StartSequence(Ui.Fly(RuneNum.Child("icon").RootCenter, item.gcom.RootCenter, "rune", info.resolveget, RunePieceCountUpEffect));
    }

    void RunePieceCountUpEffect()
    {
        countUp?.Kill();
        // Starts from the number on display, which ShowPieces records at each step. A second break
        // during a count therefore goes on from there, without a jump back.
        countUp = RuneNum.TweenNumber(shownPieces, Save.account.runepiece, CountUpSeconds, pieces => ShowPieces((int)pieces))
            .Eased(Ease.Linear);
        RuneNum.Transition("t0").Play();
    }
}
