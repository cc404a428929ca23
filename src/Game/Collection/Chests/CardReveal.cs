using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

/// <summary>
/// What the reveals of ten-summons and chests share: up to ten cards that fly out of one point, and whose copies are counted when the
/// player has seen them. All is in the save before anything shows.
/// </summary>
public abstract class CardReveal<T>(string package, string item) : ScreenPanel<T>(package, item) where T : CardReveal<T>, new()
{
    protected const int MostInOneRow = 5;
    protected const float DealSeconds = .38f;

    const int Places = 10;

    /// <summary>From the middle of one card to that of the next.</summary>
    static readonly Vector2 pitch = new(272, 334);

    public readonly List<Card> rewarditemlist = [];

    /// <summary>OK or a click, which cut a wait short.</summary>
    protected static bool WantsOn => ControlUITVG.JudgeOK() || Input.LetGoAt != null;

    UiComponent Table => gcom.Component("cards");

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        control = ControlUITVG.On(gcom);
        Audio.SetVolume(volumLevel.Low);
        mono.OnDestroyAct = () =>
        {
            Audio.SetVolume(volumLevel.Nomrl);
            GameManager.GetInstance()?.HoldsNotices = false;
        };
    }

    protected override void Closed() => Ui.RefreshAccount();

    /// <summary>Fills a card for each reward; all are still hidden.</summary>
    protected void Prepare(List<Reward> rewards)
    {
        App.HoldsNotices = true;
        rewarditemlist.Clear();
        Table.DestroyChildren();
        foreach (var reward in rewards.Take(Places))
        {
            var card = new Card(Table.AddChild(UiPackages.Create("Lib", "Card")));
            card.RefreshShow(reward);
            card.gcom.Visible = false;
            rewarditemlist.Add(card);
        }
        gcom.Child("ChangeNotice").Visible = false;
    }

    /// <summary>The card flies to its place, and grows on the way.</summary>
    protected void Deal(Card card, UiObject from)
    {
        var view = card.gcom;
        view.Visible = true;
        view.ScaleXY = Vector2.Zero;
        view.Center = Table.FromRoot(from.RootCenter);
        view.TweenXY(PlaceOf(rewarditemlist.IndexOf(card)) - view.Size / 2, DealSeconds);
        view.TweenScale(1, DealSeconds);
    }

    /// <summary>Runs the copies into their bars, and lets the player look for a moment that OK cuts short.</summary>
    protected IEnumerator CountCopies(float lingerSeconds)
    {
        App.HoldsNotices = false;
        int counting = rewarditemlist.Count;
        foreach (var card in rewarditemlist)
            card.CountCopies(card.process.Find(step => step.actiontype == RewardActionType.Card)?.herosave, () => counting--);
        gcom.Child("ChangeNotice").Visible = rewarditemlist.Exists(card => card.IsPaidInPieces);
        yield return Wait.Until(() => counting == 0);

        double end = Time.Real + lingerSeconds;
        yield return Wait.Until(() => Time.Real >= end || WantsOn);
    }

    /// <summary>Lets the player in, on a row of buttons whose last has the focus and whose first is Back's.</summary>
    protected void Offer(params UiObject[] buttons)
    {
        Lock(false);
        control.Fill(buttons.Length, buttons, startX: buttons.Length - 1).backBtn = buttons[0];
        control.setOnOpenClickTime(0); // the press that has cut the waiting short is spent
    }

    Vector2 PlaceOf(int index)
    {
        int count = rewarditemlist.Count;
        int rows = count > MostInOneRow ? 2 : 1;
        int columns = (count + rows - 1) / rows;
        int row = index / columns;
        int inRow = Math.Min(columns, count - row * columns);
        return Table.Size / 2 + pitch * new Vector2(index % columns - (inRow - 1) / 2f, row - (rows - 1) / 2f);
    }
}
