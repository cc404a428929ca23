/*
 * Presents one feature page of the hero detail and then leads into its guide. Open marks the
 * feature's lesson, shows the page and title that belong to it and plays the transition, whose end
 * brings the close button through OpenOver. Once the screen has closed, Closed starts a guide
 * chosen by the same stored feature.
 */
namespace Lampshore.Game;

public enum CardFeature { Advance, Treasure, Awakening }

/// <summary>Presents a page of the hero's detail, once, and hands over to its lesson.</summary>
public sealed class CardUnLockPanel() : Celebration<CardUnLockPanel>("Card", "UnLockPanel", "CloseBtn")
{
    const int Presented = 1;
    const float FireworkZoom = 270, StarsZoom = 60;

    CardFeature type;

    public void Open(CardFeature type)
    {
        this.type = type;
        var (slot, page, title) = type switch
        {
            CardFeature.Awakening => (Lessons.Awakening, "awakening", "觉醒"),
            CardFeature.Treasure => (Lessons.Treasure, "treasure", "专属宝物"),
            _ => (Lessons.Advance, "advance", "进阶"),
        };
        // The mark is set as the show starts, ahead of BtnState, so it stands however the screen
        // is left.
        slot.Set(Presented);
        CardDetailPanel.Current?.BtnState();
        Show(true);
        Audio.PlaySound("Lib/functionUnlock");
        GetController("c1").Page = page;
        gcom.Child("AttributePageBtn").Title = title;
        gcom.Transition("t0").OnLabel("effect", () =>
        {
            gcom.Graph("effectGraph").Sparkle("FireworkYellow", FireworkZoom);
            gcom.Graph("effectGraphBg").Sparkle("2D_Star_s", StarsZoom);
        }).Play(OpenOver);
    }

    /// <summary>
    /// Relies on the type that Open stored; anything but Awakening and Treasure falls to the
    /// advance guide, as in the switch there.
    /// </summary>
    protected override void Closed()
    {
        Audio.ChangeBGM("bgm_dungeon_ready");
        if (type == CardFeature.Awakening) AwakeGuide.Start();
        else if (type == CardFeature.Treasure) PersonalEquipGuide.Start();
        else AdvanceHeroGuide.StartOnOpenDetail();
    }
}
