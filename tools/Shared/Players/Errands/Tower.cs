using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>
/// Climbs the tower as far as the next fight. After a run that came through he dares the next difficulty, after one that did not he
/// goes back by one, but never below the recommended. He pays for no revival.
/// </summary>
sealed class Tower(Hands hands) : Outing(hands)
{
    BCRoundSave? node;
    int dared;

    public override string Outcome => node == null ? "tower" : node.status == BCRoundSave.Entered ? "tower lost" : "tower won";

    protected override HubEntry Door => Doors.Tower;

    protected override bool IsWanted =>
        !TowerRun.HasStart || TowerRun.TimeLeft <= TimeSpan.Zero || !TowerRun.Run.Finish() && !TowerRun.Team.CheckLose() || HasSecondTry;

    static bool HasSecondTry => Save.IsVip() && Account.BcReset == 0;

    public override void Begin()
    {
        base.Begin();
        node = null;
    }

    public override void End() => dared = TowerRun.Degree + (TowerRun.Run.Finish() ? 1 : -1);

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        ChallengeEntrancePanel doors => doors.bossChallengeBtn,
        BcDegreePanel degrees => degrees.items[Math.Clamp(dared, BcDegreePanel.Recommended, degrees.items.Count - 1)],
        BCDeadTipPanel when screen.gcom.Child("ContinueBtn") is { Visible: true } goOn => goOn,
        BCDeadTipPanel when HasSecondTry => screen.gcom.Child("ResetBtn"),
        BCRoundPanel floor => Easiest(floor),
        BCHeroHelpPanel => screen.gcom.Child("n0"),
        BCSpringMysteryPanel => screen.gcom.Child("sure"),
        BCReadyPanel line => NextForTeam(line),
        _ => null,
    };

    /// <summary>Takes off who is not among the fittest, then puts on who is.</summary>
    static UiObject NextForTeam(BCReadyPanel line)
    {
        var living = line.itemlist.FindAll(icon => TowerRun.IsAlive(icon.cardgroup));
        var fittest = living.OrderByDescending(icon => Fitness(icon.cardgroup)).Take(TowerRun.MostOnTeam).ToList();
        var change = living.Except(fittest).FirstOrDefault(icon => TowerRun.IsOnTeam(icon.cardgroup))
            ?? fittest.Find(icon => !TowerRun.IsOnTeam(icon.cardgroup));
        return change?.gcom ?? line.startbtn;

        static float Fitness(CardGroup card) => TowerRun.RatingOf(card) * TowerRun.HealthOf(card);
    }

    UiObject? Easiest(BCRoundPanel floor)
    {
        var easiest = floor.rounds.Where(item => item.canchoose).MinBy(item => IsFight(item.roundsave) ? item.roundsave.FightPower() : 0);
        node = easiest?.roundsave;
        return easiest?.gcom;

        static bool IsFight(BCRoundSave node) => node.type is BCRoundType.FIGHT or BCRoundType.BOSS;
    }
}
