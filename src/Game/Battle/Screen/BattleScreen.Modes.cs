namespace Lampshore.Game;

// The dialogue, lessons and results of the adventure, the tower, practice and the story. A result screen ends the battle when it is left.
public partial class BattleScreen
{
    /// <summary>The hero ids of the player's card offer, which an adventure run keeps for its next round.</summary>
    public virtual IReadOnlyList<int> OfferedCards => [];

    /// <summary>Dialogue, which also runs while the game is paused. There may be no lines.</summary>
    public virtual void StartTalk(List<BaseDialogInfo> lines, Action done) => done();

    /// <summary>The lesson about the commander's health, if the player has not had it. It pauses the game itself.</summary>
    public virtual void ShowHpLesson(ChessPlayer commander, Action done) => done();

    /// <summary>Takes up the lessons that wait for the end of an adventure round.</summary>
    public virtual void ShowLessonsAfterRound(bool stageOver) { }

    /// <summary>The result of an adventure round, or with zeros that of a practice battle.</summary>
    /// <param name="income">The coins that the next round brings.</param>
    public virtual void OpenRoundOver(int hp, int coin, int income, bool isWin) { }

    /// <summary>The adventure run is lost. Its rounds are cleared from the save right after this call.</summary>
    public virtual void OpenBattleLose() { }

    /// <param name="offered">Runs if a gift is really offered.</param>
    public virtual void OfferNewComerGift(Action? offered) { }

    public virtual void OpenTowerOver(BCRoundSave node, TowerResult result) { }

    /// <summary>The story fight is over.</summary>
    public virtual void StartAfterFightDialog() { }
}
