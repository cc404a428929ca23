/*
 * Keeps what lies over the road in step with the run and with the progress of the first lessons.
 * InitInterface binds the buttons and fills the lists that the refresh methods walk through, so it
 * has to come first, and only once, because it adds without clearing. RefreshInterface then
 * redraws everything when a node is presented. ShowInterface and HideInterface share isshowing so
 * that their transitions do not repeat, and fingerShow remembers whether the hint at the forward
 * button is wanted.
 */
using System.Numerics;
using static Lampshore.Game.AdventureRun;

namespace Lampshore.Game;

// What lies over the road: the stage's name and stars, the run's coins and magic cards, and the buttons.
public sealed partial class RoundDetailPanel
{
    /// <summary>The pages of "c1", which show more and more as the first lessons go on.</summary>
    const int WithStars = 0, ForwardOnly = 1, WithCoins = 2, WithoutStars = 4, InLessons = 7;

    /// <summary>States of the first lessons, and the last stage that belongs to them.</summary>
    const int CoinsFromState = ChainState.Summoning, AsidesFromState = ChainState.MasterTasks, CardsFromState = ChainState.Refreshing;
    const int AllFromState = ChainState.Arranging, LastLessonStage = 4;

    const int NoHintFromStage = 6;
    const float IdleSeconds = 30, RewardMargin = 16;

    /// <summary>
    /// The index is the slot in the run's equipList; empty slots keep their pouch.
    /// </summary>
    public readonly List<UiComponent> magicCardButtons = [];

    /// <summary>
    /// The rows of starInfos match the stage's starconditions by index. The order of asides is
    /// their order in the row of keys.
    /// </summary>
    readonly List<UiComponent> starInfos = [], asides = [];
    bool isshowing, fingerShow;

    /// <param name="count">By default the run's coins.</param>
    public void RefreshCoinCount(int count = 0) => gcom.Text("count").Text = $"x{(count < 1 ? Run.Coin : count)}";

    /// <summary>A magic card flies from a point of the screen into its pouch. A fourth is refused, but the caller goes on.</summary>
    /// <param name="needSave">Off, the run holds it already, as its last.</param>
    public void EquipPickUpEvent(int id, Quality quality, bool isBoss, Vector2 position, bool needSave, Action? onComplete)
    {
        if (needSave && Run.equipList.Count >= MostEquipment)
        {
            onComplete?.Invoke();
            return;
        }
        if (needSave) Hold(id, isBoss);
        // The run already holds the card here, so the count points at its pouch: with 2 cards
        // held, index 1. The clamp keeps the index valid for an empty or overfull list.
        var pouch = magicCardButtons[Math.Clamp(Run.equipList.Count, 1, MostEquipment) - 1];
        ShowInterface("show");
        // The pouch is redrawn only when the light arrives, and the caller goes on after the
        // bounce.
        CardLight.Fly(gcom, position, pouch.RootCenter, quality, () =>
        {
            RefreshAllEquipItems();
            CardLight.Bounce(pouch, onComplete);
        });
    }

    /// <summary>
    /// Leaves fingerShow alone, unlike ShowTipArrow, so OnPanelBack does not bring this finger
    /// back.
    /// </summary>
    public void PointForward() => Ui.fingerChoose.Show(forwardBtn);

    public void HideTipArrow()
    {
        fingerShow = false;
        Ui.fingerChoose.Hide();
    }

    void InitInterface()
    {
        challengeLevelInfo = Data.KnownLevel(ID, Run.IsHard);
        forwardBtn = Bind("forwardBtn", ForwardEvent);
        asides.Add(Bind("returnPrePointBtn", StepBack));
        asides.Add(Bind("n697", () => TeamDetialPanel.GetInstance().Open(isbc: false)));
        asides.Add(Bind("n629", () => Ui.AddNoticePanel("重新开始会失去本次进度\n是否继续?", showno: true, ResetRound, defaultno: true)));
        for (int i = 0; i < MostEquipment; i++) magicCardButtons.Add(gcom.Button($"magicCard{i}"));
        for (int i = 0; i < challengeLevelInfo.starconditions.Count; i++) starInfos.Add(gcom.Component($"starInfo{i}"));

        bool isBig = GameManager.IsBigLevel(ID);
        // Hard and normal clears are recorded apart; a stage without a record counts as not
        // cleared.
        bool isCleared = Save.GetNewLevelSave(ID) is { } record && (Run.IsHard ? record.finishdifficulty : record.star > 0);
        gcom.Text("level").SetVar("level", GameManager.GetChallengTitle(ID));
        gcom.Text("level").SetVar("type", !isBig ? "" : Run.IsHard ? "(困难)" : "(普通)");
        gcom.Text("stageName").Text = challengeLevelInfo.name;
        // Both titles stand over rewardfirstlist: a big stage pays it for the first clear only, a
        // small one that is not hard pays it every time.
        gcom.Text("rewardTitle").Text = isBig ? "首通" : "通关";
        GetController("c3").IsOn = isBig && isCleared;
        StageRewards.Show(gcom.List("reward"), challengeLevelInfo.rewardfirstlist).ForEach(item => item.Form = RewardForm.Picture);
        // Measured after the list is filled, and at its drawn size: 300 wide at scale 0.8 gives
        // 240 + 16 = 256.
        gcom.Child("rewardRoom").Width = gcom.Child("reward").Width * gcom.Child("reward").ScaleXY.X + RewardMargin;
        gcom.Transition("show").ShowAt(0);
    }

    void RefreshInterface()
    {
        SetControllerState("c1", InterfacePage());
        // NextShow hides this button while a card is on offer. It returns here, except at the
        // goal, where the commander walks by itself.
        gcom.Child("n782").Visible = !IsGoalOpen;
        asides.ForEach(button => button.Visible = LessonState >= AsidesFromState);
        RefreshCoinCount();
        RefreshAllStarInfo();
        RefreshAllEquipItems();
    }

    /// <summary>
    /// The first match wins, so the order matters. While only the first node is open, the earliest
    /// lessons show the forward button alone; from the second node on they fall through to the
    /// later tests. Between CardsFromState and AllFromState, stage 4 still gets the lesson page and
    /// stage 5 the ordinary one.
    /// </summary>
    int InterfacePage()
    {
        if (LessonState < CoinsFromState && Save.GetUnLockCurrentRound() < 2) return ForwardOnly;
        if (LessonState < CardsFromState) return WithCoins;
        if (LessonState < AllFromState && ID <= LastLessonStage) return InLessons;
        return GameManager.IsBigLevel(ID) && !Run.IsHard ? WithStars : WithoutStars;
    }

    void RefreshAllStarInfo()
    {
        foreach (var (row, condition) in starInfos.Zip(challengeLevelInfo.starconditions))
        {
            int value = Reached(condition.id);
            // Beating the boss is judged by the open goal, the other conditions by the value this
            // run has reached.
            bool isMet = condition.id == StarType.PASSBOSS ? IsGoalOpen : value >= condition.condition;
            AdventureLooks.ShowCondition(row, condition, value, isMet);
        }
    }

    /// <summary>The pouches that hold a card join the one row of buttons.</summary>
    void RefreshAllEquipItems()
    {
        foreach (var (slot, pouch) in magicCardButtons.Index()) RenderMagicCardButton(pouch, Run.equipList.ElementAtOrDefault(slot));
        var held = magicCardButtons.Take(Run.equipList.Count).ToList();
        // Held pouches come first, then the forward button, then the asides. With 2 cards held,
        // startX is 2, which is the forward button.
        control.Fill(int.MaxValue, [.. held, forwardBtn, .. asides], startX: held.Count);
    }

    static void RenderMagicCardButton(UiComponent pouch, EquipInfoVo? piece)
    {
        var card = piece == null ? null : Data.GetMagicCard(piece.id);
        // Pouches are used again, so the old click goes first, even if the slot is now empty. A
        // piece without a magic card looks like an empty slot.
        pouch.ClearClicks();
        pouch.Controller("state").IsOn = card != null;
        if (piece == null || card == null) return;
        pouch.Icon = card.GetIcon();
        pouch.Text("effect").Text = card.GetAttributeDes(piece.IsBoss(), MagicCardSelectType.Challenge);
        pouch.Controller("isBoss").IsOn = piece.IsBoss();
        pouch.Controller("quality").Index = (int)card.quality - 1;
        pouch.SetClick(() => MagicCardDetailPanel.GetInstance().Open(card, piece.IsBoss()));
    }

    void ShowInterface(string transition)
    {
        // A second call while shown does nothing, and at the goal the interface stays away.
        if (isshowing || IsGoalOpen) return;
        isshowing = true;
        gcom.Transition("hide").Stop();
        gcom.Transition(transition).Play();
    }

    void HideInterface()
    {
        // The close button goes even if the rest is already hidden.
        closebtn.Visible = false;
        if (!isshowing) return;
        isshowing = false;
        // Either transition may have brought the interface in, so both are stopped before the way
        // out plays.
        gcom.Transition("show").Stop();
        gcom.Transition("showani").Stop();
        gcom.Transition("hide").Play();
    }

    void OnPanelBack()
    {
        // Brings back a hint that is still wanted; HideTipArrow clears the flag and so prevents
        // this.
        if (fingerShow) Ui.fingerChoose.Show(forwardBtn);
    }

    /// <summary>A finger shows a beginner who has done nothing for a while where to go on.</summary>
    void HintWhenIdle()
    {
        // Exactly 30 seconds is not yet enough, and a finger already shown is not started again.
        if (fingerShow || !control.TakesKeys || UIControlG.GetInstance().noPressAnyKeyTime <= IdleSeconds) return;
        // No hint while a lesson runs, or once the last cleared stage is 6 or higher; after stage
        // 5 it still comes.
        if (Guide01.IsRunning || Guide02Extra.IsRunning || Save.GetLastedClearLevelId() >= NoHintFromStage) return;
        ShowTipArrow();
    }

    void ShowTipArrow()
    {
        fingerShow = true;
        Ui.fingerChoose.Show(forwardBtn);
    }
}
