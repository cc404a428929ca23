using System.Numerics;

namespace Lampshore.Game;

/// <summary>Shows a magic card that somebody holds: to be read, while it takes effect, or as it is used up.</summary>
public sealed class MagicCardDetailPanel() : ScreenPanel<MagicCardDetailPanel>("Lib", "MagicCardDetailPanel")
{
    const float ReadSeconds = 1, ZoomSeconds = 1.5f;

    /// <summary>The lesson on used cards follows that on picking them, but only while the player is new.</summary>
    const int FirstStageWithoutLesson = 4;

    UiComponent Card => gcom.Button("magicCard");

    public override void Init(UiComponent component)
    {
        base.Init(component);
        BackByClick = BackByClick.Anywhere;
        OpenAlphaAnim = true;
        var close = Bind("close", Close);
        SetFocusRow(close).backBtn = close;
    }

    /// <summary>It stays until the player closes it.</summary>
    public void Open(MagicCard magicCard, bool isBoss)
    {
        ShowFor("reading");
        _ = new MagicCardItem(Card, magicCard, MagicCardSelectType.Challenge, isBoss);
    }

    /// <summary>Uses the cards up one after the other, closes, and calls back with the place where they were.</summary>
    public void Open(List<EquipInfoVo> magicCardList, MagicCardSelectType selectType, Action<Vector2>? onComplete)
    {
        ShowFor("spending");
        var place = Card.RootCenter;
        closeAct = () => onComplete?.Invoke(place);
        StartDisposeMagicCardList(magicCardList, selectType, 0);
    }

    public void OpenMagicCardZoom(MagicCard magicCard, MagicCardSelectType selectType, Action? onComplete)
    {
        ShowFor("working");
        closeAct = onComplete;
        var item = new MagicCardItem(Card, magicCard, selectType, isBoss: false);
        item.Appear(() => mono.RunDelayed(ZoomSeconds, () => item.Disappear(Close)));
    }

    void ShowFor(string purpose)
    {
        Show(true);
        GetController("c1").Page = purpose;
    }

    void StartDisposeMagicCardList(List<EquipInfoVo> cards, MagicCardSelectType selectType, int index)
    {
        if (index == cards.Count)
        {
            Close();
            return;
        }
        var item = new MagicCardItem(Card, Data.magicCardList.Known(cards[index].id), selectType, cards[index].IsBoss());
        bool isLessonDue = Lessons.MagicCard.Value == MagicCardGuide.PickTaught && Save.GetLastedClearLevelId() < FirstStageWithoutLesson;
        if (isLessonDue) MagicCardDisposeGuide.Start(UseUp);
        else UseUp();

        void UseUp() => mono.RunDelayedReal(ReadSeconds, () => item.UseOver(Next));
        void Next() => StartDisposeMagicCardList(cards, selectType, index + 1);
    }
}
