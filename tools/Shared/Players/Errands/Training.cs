/*
 * Looks after the training yard place by place. NeedsHim judges a place both for IsWanted and for
 * the button in the yard, so the errand starts for the same reasons that it acts on, and Pupil
 * names the hero for an empty place.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Keeps every place of the yard busy with the deck's most backward heroes, and buys the places that he can pay for.</summary>
sealed class Training(Hands hands) : Errand(hands)
{
    protected override HubEntry Door => Doors.Training;

    protected override bool IsWanted => Enumerable.Range(1, Trainings.Slots).Any(place => NeedsHim(Save.GetTrainSave(place)));

    /// <summary>
    /// Only heroes that are both candidates and in the deck count; null if there are none, and then
    /// empty places are left alone.
    /// </summary>
    static HeroSave? Pupil => Trainings.Candidates().Intersect(Deck).MinBy(card => card.ReachableLevel);

    /// <summary>
    /// The chooser is switched to "all" before the pupil is looked up among its cards.
    /// </summary>
    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        ChallengeEntrancePanel doors => doors.trainBtn,
        TrainHeroPanel yard => yard.posList.Find(place => NeedsHim(place.trainsave))?.Button,
        TrainCardChoosePanel when !screen.gcom.Component("all").Controller("c3").IsOn => screen.gcom.Child("all"),
        TrainCardChoosePanel heroes => heroes.cards.Find(card => card.id == Pupil?.ID)?.gcom,
        _ => null,
    };

    /// <summary>
    /// No save stands for a place still to be bought, wanted once the diamonds cover its price. A
    /// heroid of 0 is an empty place, which needs a pupil. For an occupied one the red point
    /// decides.
    /// </summary>
    static bool NeedsHim(TrainSave? place) => place switch
    {
        null => Account.diamond >= Trainings.UnlockPrice(),
        { heroid: 0 } => Pupil != null,
        _ => RedPointState.GetTrainState(place),
    };
}
