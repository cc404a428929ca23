/*
 * Follows one magic card along the adventure's road, from the offer before the last round to the
 * pouch where it can be read again. The run is brought to that point by passing the earlier rounds
 * in code, and from there on the panels are worked by presses and clicks.
 */
using Lampshore.Tests.Adventure;

namespace Lampshore.Tests.Battle;

public sealed class RoadMagicCardTests : AdventureTest
{
    [Fact]
    public void TheCardBeforeTheBossIsOrangeAndCanBeReadInItsPouch()
    {
        Staging.Veteran(stages: 19);
        OpenHub();
        AdventureRun.Start(20, hard: false);
        int last = Data.GetCurrentRoundInfoList(20, ishard: false).Count;
        // Passes every round but the last: with 10 rounds, steps 1 to 9. The last is then unlocked
        // and opened.
        for (int step = 1; step < last; step++) AdventureRun.Pass(step * 10);
        Save.UnLockRound(last);
        RoundDetailPanel.GetInstance().Open(20);

        var offer = PressOnUntil<MagicCardSelectPanel>().magicCardList;
        Assert.All(offer, card => Assert.Equal(Quality.Orange, card.quality));
        Host.Run(1);
        Picture("boss-pick");
        Click(Front.gcom.Child("magicCard0"));
        Host.RunUntil(() => UIControlG.Front == Road);
        Assert.False(Road.forwardBtn.ActiveInScene, "it can be seen, but would hear nothing while the card flies");
        PressOnUntil<RoundDetailPanel>();
        // Single also proves that nothing else is held. The card has kept the mark of the boss,
        // which its sheet shows again below.
        Assert.Equal((offer[0].id, true), Run.equipList.Select(held => (held.id, held.IsBoss())).Single());

        Choose(Road.magicCardButtons[0]);
        Assert.True(Assert.IsType<MagicCardDetailPanel>(Front).gcom.Component("magicCard").Controller("boss").IsOn);
        // A click on the card closes its sheet and leads back to the road.
        Click(Front.gcom.Child("magicCard"));
        Assert.Same(Road, Front);
    }
}
