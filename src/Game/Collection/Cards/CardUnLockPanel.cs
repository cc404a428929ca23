namespace Lampshore.Game;

public enum CardFeature { Treasure = 1, Awakening = 2 }

/// <summary>Presents a page of the hero's detail, once, and hands over to its lesson.</summary>
public sealed class CardUnLockPanel() : Celebration<CardUnLockPanel>("Card", "UnLockPanel", "CloseBtn")
{
    const int Presented = 1;
    const float FireworkZoom = 270, StarsZoom = 60;

    CardFeature type;

    public void Open(CardFeature type)
    {
        this.type = type;
        bool isAwakening = type == CardFeature.Awakening;
        (isAwakening ? Lessons.Awakening : Lessons.Treasure).Set(Presented);
        CardDetailPanel.Current?.BtnState();
        Show(true);
        GetController("c1").Page = isAwakening ? "awakening" : "treasure";
        gcom.Child("AttributePageBtn").Title = isAwakening ? "觉醒" : "专属宝物";
        gcom.Transition("t0").OnLabel("effect", () =>
        {
            gcom.Graph("effectGraph").Sparkle("FireworkYellow", FireworkZoom);
            gcom.Graph("effectGraphBg").Sparkle("2D_Star_s", StarsZoom);
        }).Play(OpenOver);
    }

    protected override void Closed()
    {
        Audio.ChangeBGM("bgm_dungeon_ready");
        if (type == CardFeature.Awakening) AwakeGuide.Start();
        else PersonalEquipGuide.Start();
    }
}
