/*
 * Gives three lessons one shared pair of steps, a light and a line. Each subclass passes only its
 * slot, its block and a function that picks its button from the panel.
 */
namespace Lampshore.Game;

/// <summary>Points out one entry of the team choice, the first time that it is there.</summary>
public abstract class TeamChooseGuide<T>(LessonSlot slot, int block, Func<TeamChoosePanel, UiObject> entry) : Lesson<T>(slot, block)
    where T : TeamChooseGuide<T>, new()
{
    /// <summary>
    /// The button is picked when the light asks for it, and is null while no team choice is open.
    /// </summary>
    protected override LessonStep[] Steps =>
        [new Spot(() => TeamChoosePanel.Current is { } choice ? entry(choice) : null, grow: 1.08f), new Say(0)];
}

public sealed class TeamChooseGuide1() : TeamChooseGuide<TeamChooseGuide1>(Lessons.TeamDeck, block: 1500, choice => choice.useDeckBtn);

public sealed class TeamChooseGuide2()
    : TeamChooseGuide<TeamChooseGuide2>(Lessons.TeamCommander, block: 1400, choice => choice.useChessPlayerBtn);

public sealed class TeamChooseGuide3() : TeamChooseGuide<TeamChooseGuide3>(Lessons.TeamRunes, block: 3400, choice => choice.useRunePageBtn);
