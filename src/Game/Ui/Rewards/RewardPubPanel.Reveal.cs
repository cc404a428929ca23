/*
 * Plays the timed reveal of a reward showing while the player's input is locked. Begin locks it
 * and starts Reveal, which first runs OpenBox if there is a chest, then shows the items in list
 * order. AwaitPlayer unlocks at the end, so a wait that never ended would leave the player stuck.
 */
using System.Collections;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

// The show before the buttons: a chest if there is one, the banner, and the items one by one.
public sealed partial class RewardPubPanel
{
    const string Opening = "open", StandingOpen = "open2";
    const float ChestScale = 320, FireworkScale = 150, PopScale = 200;

    static readonly Wait beforeChest = Wait.RealSeconds(.7f), beforeItems = Wait.RealSeconds(.4f), betweenItems = Wait.RealSeconds(.12f),
        beforeButtons = Wait.RealSeconds(.5f);

    protected override void Begin()
    {
        Lock(true);
        mono.StartSequence(Reveal());
    }

    IEnumerator Reveal()
    {
        gcom.Transition("openani").ShowAt(0);
        gcom.Transition("dim").Play();
        if (Shown.Chest != BoxType.Null) yield return OpenBox();
        else Audio.PlaySound(FanfareSound);

        gcom.Transition("openani").Play();
        gcom.Graph("effectGraph").Sparkle("CFXR Firework 3", FireworkScale);
        yield return beforeItems;
        foreach (var item in rewarditemlist)
        {
            // Precedes the first item too: with five, the last appears about .4 + 5 × .12 = 1
            // second after the banner starts, and the buttons .5 later.
            yield return betweenItems;
            ShowItem(item);
        }
        yield return beforeButtons;
        AwaitPlayer();
    }

    /// <summary>Ends at the moment at which the lid flies open.</summary>
    IEnumerator OpenBox()
    {
        var chest = GameManager.InitChest(Shown.Chest);
        chest.Clock = FigureClock.Real;
        gcom.Graph("box").Host(chest.Owner, ChestScale);
        gcom.Transition("drop").Play();
        yield return beforeChest;

        bool isOpen = false;
        chest.Event += (_, happening) => isOpen |= happening.Name == Opening;
        chest.Play(Opening);
        chest.Queue(StandingOpen, loop: true);
        // The name check also ends the wait when the queued animation takes over without the event
        // having come.
        yield return Wait.Until(() => isOpen || chest.AnimationName != Opening);
        Audio.PlaySound("ui/SE_GACHA_SUMMON_Flip_Tier2");
        HushMusic();
        gcom.Transition("stepBack").Play();
    }

    void ShowItem(RewardItem item)
    {
        item.GetController("c2").Page = "shown";
        item.gcom.Transition("t0").Play();
        // The item's centre is in root coordinates, and the panel's child needs the panel's own.
        var sparks = gcom.AddChild(new UiGraph { XY = gcom.FromRoot(item.gcom.RootCenter) });
        sparks.Sparkle("getitem", PopScale);
    }
}
