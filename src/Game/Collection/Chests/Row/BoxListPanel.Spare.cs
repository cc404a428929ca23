using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

// Ways for a chest to come in that nothing uses at present.
public sealed partial class BoxListPanel
{
    const float FlightSeconds = 1.5f, FlightScale = 260, LandedScale = 62, StarSeconds = .4f;
    const int StarsPerChest = 10;

    static readonly Wait beforeFlight = Wait.RealSeconds(.5f), afterLanding = Wait.RealSeconds(.2f);

    /// <summary>Flies the chest that has been put into that slot there from a point of the root. Its actions always run.</summary>
    public static void AddBox(Vector2 from, int index, Action? landed, Action? hideComplete)
    {
        if (Current is { } row)
        {
            row.Present([index], row.FlyIn(from, index, landed), hideComplete);
            return;
        }
        Guard.Run(landed);
        Guard.Run(hideComplete);
    }

    /// <summary>Trades ten of the account's stars for a chest, if there is room for one.</summary>
    public void TradeStars()
    {
        if (Save.account.star < StarsPerChest || !Save.boxsave.Exists(slot => slot.IsEmpty)) return;
        int slot = Save.Atomically(() =>
        {
            Save.AddStar(-StarsPerChest);
            return Save.GetBox(GameManager.GetRewardBoxType());
        });
        Present([slot], SpendStars(slot), complete: null);
    }

    IEnumerator SpendStars(int slot)
    {
        var bar = gcom.Progress("n235");
        bar.Visible = true;
        bar.Value = bar.Max;
        bar.Text("n2").Text = $"{Save.account.star}/{StarsPerChest}";
        bar.TweenValue(Math.Min(Save.account.star, StarsPerChest), StarSeconds);
        yield return FlyIn(bar.RootCenter, slot, landed: null);
        bar.Visible = false;
    }

    IEnumerator FlyIn(Vector2 from, int index, Action? landed)
    {
        var flier = gcom.Graph("boxg");
        flier.Host(GameManager.InitChest(Save.boxsave[index].type, "idle2").Owner, FlightScale);
        flier.XY = gcom.FromRoot(from);
        flier.ScaleXY = Vector2.One;
        yield return beforeFlight;

        flier.TweenScale(LandedScale / FlightScale, FlightSeconds).Eased(Ease.Linear);
        var flight = flier.TweenXY(gcom.FromRoot(boxitemlist[index].box.RootCenter), FlightSeconds);
        yield return Wait.Until(() => !flight.IsRunning);
        flier.Host(null);
        Audio.PlaySound("ui/tutorial_deck_mouse_away_drop");
        RefushBoxUi(needAni: true);
        yield return afterLanding;
        Guard.Run(landed);
    }
}
