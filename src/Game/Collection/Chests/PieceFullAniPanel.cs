/*
 * Shows six pictures of a piece and one of the whole, for a hero or a rune. Both entry points go
 * through Play, which shows the panel before filling its items; the caller's action runs on
 * closing.
 */
namespace Lampshore.Game;

/// <summary>Pieces fly together and become a whole. It takes no keys and closes by itself.</summary>
public sealed class PieceFullAniPanel() : ScreenPanel<PieceFullAniPanel>("rewardget", "PieceFullAniPanel", AboveTheFocusFrame)
{
    const int AboveTheFocusFrame = 510, Pieces = 6;

    Action? OnCloseAction;

    public void Refresh(HeroInfo heroInfo, Action? onClose) =>
        Play(new(RewardType.Card, heroInfo.id, 1), new(RewardType.Hero, heroInfo.id, 1), onClose);

    public void RefreshRune(Action? onClose) => Play(new(RewardType.RunePiece, 0, 1), new(RewardType.RunePiece, 0, 1), onClose);

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow();
        openAct = Close;
    }

    protected override void Closed() => Guard.Run(OnCloseAction);

    void Play(Reward piece, Reward whole, Action? onClose)
    {
        // Added rather than assigned, so an action from an earlier call on this panel still runs
        // at closing.
        OnCloseAction += onClose;
        Show(true);
        // Item01 to Item06 take the piece, Item07 the whole.
        for (int place = 1; place <= Pieces; place++) RewardItem.On(gcom.Component($"Item0{place}"), piece, RewardForm.Picture);
        RewardItem.On(gcom.Component($"Item0{Pieces + 1}"), whole).Form = RewardForm.Picture;
    }
}
