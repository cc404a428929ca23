using System.Numerics;

namespace Lampshore.Game;

// Buying, selling and placing. Bench slots count from 1.
public partial class BattleScreen
{
    public virtual bool IsFormationListOpen => false;

    /// <summary>The lesson about placing a hero, in which the bench's menu only deploys.</summary>
    public virtual bool IsPlacementLessonRunning => false;

    /// <summary>There is a hero now, so the buttons for the team have something to do.</summary>
    public virtual void EnableTeamButtons() { }

    /// <summary>A dialog that only asks to be acknowledged.</summary>
    public virtual void ShowDialog(string text) { }

    /// <summary>The price of a sold hero rises from its bench slot.</summary>
    public virtual void InitAttribteCoinReward(string text, int slot) { }

    /// <summary>The same from a point of the board.</summary>
    public virtual void InitAttribteCoinReward(string text, Vector3 position) { }

    /// <summary>The number of skill points that a unit has been given.</summary>
    public virtual void InitSp(int sp, Vector3 position, BattleField field) { }

    /// <summary>An orb has arrived, so the card offer may mark heroes again.</summary>
    public virtual void AllowSameHeroMarks() { }

    public virtual void ChooseReadyBtn() { }

    public virtual void FocusBenchSlot(int slot) { }

    /// <summary>The pane with a hero's details; none hides it.</summary>
    public virtual void ShowHeroDetial(Hero? hero) { }

    /// <summary>The menu of a bench slot, in which the player may choose one of the two actions.</summary>
    /// <param name="sell">None while selling is locked.</param>
    public virtual void OpenBenchMenu(int slot, int price, Action deploy, Action? sell) { }

    /// <summary>Asks whether a hero of three stars is really to be sold, and then closes the bench's menu.</summary>
    public virtual void ConfirmSale(Action yes) => yes();

    /// <summary>The player carries a hero of the bench, who meanwhile counts as one of the team, to a cell; or puts it back.</summary>
    public virtual void OpenByHandCard(Hero hero, Action<Grid> dropped)
    {
        if (hero.field.SetOnChooseDefaultGrid(hero.heroinfo.id) is { } cell) dropped(cell);
    }

    /// <summary>While automatic play runs, a tip says so and only Back is listened to.</summary>
    public virtual void ShowAutoPlay(bool running) { }

    /// <summary>Presses the first card of that hero in the offer.</summary>
    /// <returns>Whether there is one. Then <see cref="BattleManager.cannext"/> is set once it has been bought.</returns>
    public virtual bool AutoBuy(HeroInfo hero) => false;

    /// <summary>Presses the offer's refresh, hands the new cards to the field, and sets <see cref="BattleManager.cannext"/>.</summary>
    public virtual void AutoRefresh() => BattleManager.GetInstance().cannext = true;

    /// <summary>Sells a hero of the bench or the board as the player would, and sets <see cref="BattleManager.cannext"/>.</summary>
    public virtual void AutoSell(Hero hero) => BattleManager.GetInstance().cannext = true;

    /// <summary>Nothing is left to do: cancels automatic play, says so and closes the offer.</summary>
    public virtual void AutoFinish() => BattleManager.Mine.CancelAutoHandle();

    /// <summary>Takes the focus back to the offer's first card.</summary>
    /// <returns>Whether it had left the offer, for a sale.</returns>
    public virtual bool ReturnFocusToOffer() => false;

    /// <summary>Closes all dialogs, and the list of formations.</summary>
    public virtual void CloseDialogs() { }
}
