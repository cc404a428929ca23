/*
 * Repeats one finished stage for its drops. Begin fixes the stage and notes the ticket count, Move
 * and Next steer over the map to that stage's sweep button, and IsDone waits for the count to fall
 * below the noted one, so Begin has to come first.
 */
using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Spends tickets and spare stamina where the deck's missing equipment drops, or else on the latest stages.</summary>
sealed class Sweeps(Hands hands) : Errand(hands)
{
    /// <summary>
    /// Kept back on top of the stage's cost: a stage that costs 10 needs 40 stamina.
    /// </summary>
    const int StaminaForPlaying = 30;

    Stage stage;
    int tickets;

    public override bool IsDone => Account.Sticket < tickets;

    protected override HubEntry Door => Doors.Adventure;

    protected override bool IsWanted => Choices.Any();

    static IEnumerable<Stage> Choices => Stage.Big(hard: false).Where(stage => stage.HasAllStars)
        .Concat(Stage.Big(hard: true).Where(stage => stage.Record.finishdifficulty))
        .Where(stage => Account.Sticket >= stage.Info.sticket && Account.power >= stage.Info.powercost + StaminaForPlaying);

    public override void Begin()
    {
        var sources = Deck.SelectMany(CardGrowth.MissingPieces).SelectMany(piece => Data.GetMaterialInfoById(piece.compose)!.gainIDList);
        // Counts how often each stage id turns up as a source, so a stage that drops several
        // missing pieces weighs more.
        var needs = sources.CountBy(source => source.id).ToDictionary();
        // Tuples compare from left to right: most needed drops, then hard before normal, then the
        // highest id. When nothing is needed all counts are 0 and the latest hard stage wins.
        // Choices must not be empty here, which IsWanted checks.
        stage = Choices.MaxBy(choice => (needs.GetValueOrDefault(choice.Id), choice.IsHard, choice.Id));
        tickets = Account.Sticket;
    }

    public override void Move(GPanelBase screen)
    {
        // The map is steered by arrow keys rather than by one button, so it cannot go through
        // Next.
        if (screen is MapScenePanel map) stage.Approach(map, Hands);
        else base.Move(screen);
    }

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        ChallengeLevelDetailPanel detail => stage.OnDetail(detail, "again"),
        ChallengeCleanDetailPanel => screen.gcom.Child("startButtonone"),
        _ => null,
    };
}
