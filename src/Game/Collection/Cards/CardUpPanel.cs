/*
 * Celebrates a card's rise from an old level to the one now in the save. Open writes both levels
 * and the gains, sets the numbers to their old values and plays "Show". At the label "show" the
 * hero cheers and a tween drives Roll from the old values to the new, after which Rolled brings
 * the button.
 */
namespace Lampshore.Game;

/// <summary>A card has gained levels: the hero cheers in a beam of light while the numbers roll.</summary>
public sealed class CardUpPanel() : Celebration<CardUpPanel>("Card", "CardUpPanel", "SureBtn")
{
    const float duration = 1, transitionDelay = .25f;

    /// <summary>Each value, its text and the text of its gain.</summary>
    static readonly (ReturnType Type, string Text, string Gain)[] lines =
        [(ReturnType.Hp, "hp", "addHP"), (ReturnType.Attack, "att", "addAtt"), (ReturnType.Defense, "def", "addDef")];

    /// <param name="oldsave">A copy of the card from before.</param>
    public void Open(HeroSave oldsave, Action? onComplete)
    {
        SetUIAttribute(fullUI: true, canbeHiden: true);
        closeAct = onComplete;
        Show(true);
        var hero = oldsave.GetInfo();
        // The new level is read from the save, so the save must be raised before Open is called
        // with the old copy.
        int newLevel = Save.KnownCard(hero.id).Level;
        var figure = gcom.Graph("heroGraph").Stand(hero);
        SetControllerState("Quality", (int)hero.quality - 1);
        gcom.Text("oldLvText").SetVar("lv", oldsave.Level);
        gcom.Text("newLvText").Text = $"{newLevel}";
        foreach (var line in lines) gcom.Text(line.Gain).Text = $"+{Value(line.Type, newLevel) - Value(line.Type, oldsave.Level)}";
        // Puts the old values on screen before the transition starts, so the tween has no jump at
        // its beginning.
        Roll(0);

        Audio.PlaySound("ui/Levelup_Item");
        gcom.Graph("levelUpEffectGraph").Beam();
        var show = gcom.Transition("Show");
        show.ShowAt(0);
        show.OnLabel("show", () =>
        {
            Audio.PlaySound("ui/common_pickup_crystal2");
            figure.Play("victory", loop: true);
            gcom.TweenNumber(0, 1, duration, Roll).Eased(Ease.QuartIn).OnComplete(Rolled);
        }).Play(times: 1, transitionDelay);

        int Value(ReturnType type, int level) => GameManager.ReturnHeroAttribute(type, level, hero);

        // A share of 0 gives the old value and 1 the new; from 100 to 140, a share of 0.5 shows
        // 120.
        void Roll(float share)
        {
            foreach (var (type, text, _) in lines)
                gcom.Text(text).Text = $"{MathF.Round(float.Lerp(Value(type, oldsave.Level), Value(type, newLevel), share))}";
        }
    }

    void Rolled()
    {
        // The guide's hold on the controls is lifted before OpenOver moves the focus to the
        // button.
        if (SummonGuide.IsRunning) UIControlG.IsOnGuideControl = false;
        OpenOver();
    }
}
