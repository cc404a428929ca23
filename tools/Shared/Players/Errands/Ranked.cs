/*
 * Plays a ranked match and collects the rewards for big ranks, both behind the same door. Ranked
 * notes the newest history record in Begin and is done when another has taken its place; Medals
 * goes on while the game still marks a reward as waiting.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>One ranked match.</summary>
sealed class Ranked(Hands hands) : Outing(hands)
{
    RankRecordInfo? before;

    /// <summary>
    /// Before the first match ever the noted record is null, so any record ends the errand.
    /// </summary>
    public override bool IsDone => Save.rankHistory.LastOrDefault() != before;

    public override string Outcome => $"place {Save.rankHistory[^1].recordInfo.rankPosition}";

    protected override HubEntry Door => Doors.Ranked;

    protected override bool IsWanted => true;

    public override void Begin() => before = Save.rankHistory.LastOrDefault();

    protected override UiObject? Next(GPanelBase screen) => screen is BattleReadyPanel ? screen.gcom.Child("startMatchBtn") : null;
}

/// <summary>The reward for each new big rank.</summary>
sealed class Medals(Hands hands) : Errand(hands)
{
    protected override HubEntry Door => Doors.Ranked;

    protected override bool IsWanted => RedPointState.GetBigRankRewardState();

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        BattleReadyPanel => screen.gcom.Child("SeasonRewardBtn"),
        BigRankRewardPanel => Claimable(screen.gcom.List("bigRankRewardList"), "gainState")?.Child("gainButton"),
        _ => null,
    };
}
