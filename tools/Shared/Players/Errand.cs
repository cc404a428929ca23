using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>
/// One thing that a regular player goes from the hub to do. It reads screens and save anew before every key and changes neither, so
/// lessons, rewards and popups may come in between.
/// </summary>
abstract class Errand(Hands hands) : Regular(hands)
{
    protected static readonly TimeSpan NextSitting = TimeSpan.FromHours(2), NextDay = TimeSpan.FromHours(18);

    DateTime restsUntil;

    public bool IsDue => Now >= restsUntil && Door.IsUnlocked && IsWanted;

    public virtual bool IsDone => !IsDue;

    /// <summary>For the diary, once the player is back at the hub.</summary>
    public virtual string Outcome => GetType().Name.ToLowerInvariant();

    protected static DateTime Now => TimeUtil.GetNowTime();

    protected static List<HeroSave> Deck => [.. Save.GetCardGroupHeroIdList(Account.DeckId).Select(Save.GetCardSave).OfType<HeroSave>()];

    protected abstract HubEntry Door { get; }

    protected abstract bool IsWanted { get; }

    public virtual void Begin() { }

    public virtual void End() { }

    public override void Move(GPanelBase screen)
    {
        if (GuideBase.Running.Count == 0 && Next(screen) is { } button) Hands.Aim(button);
        else if (screen is MainMenu hub) Hands.Aim(hub.ButtonOf(Door.Place == HubPlace.Elsewhere ? Doors.Challenges : Door));
        else base.Move(screen);
    }

    /// <summary>The button to press on this screen; none leaves it to the habits.</summary>
    protected abstract UiObject? Next(GPanelBase screen);

    /// <summary>For an errand whose end only its screen can tell: with nothing left to press, it rests for so long.</summary>
    protected UiObject? OrRest(UiObject? button, TimeSpan rest)
    {
        if (button == null) restsUntil = Now + rest;
        return button;
    }

    /// <summary>The first row or card of the list whose controller says that it can be claimed.</summary>
    protected static UiComponent? Claimable(UiList list, string controller = "state") =>
        Enumerable.Range(0, list.ItemCount).Select(row => list[row]).FirstOrDefault(row => IsClaimable(row, controller));

    protected static bool IsClaimable(UiComponent row, string controller) => row.Controller(controller).Index == (int)ClaimState.Claimable;
}
