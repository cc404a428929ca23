namespace Lampshore.Game;

/// <summary>The lessons that take the place of a round's card offer.</summary>
public enum BattleLesson { Guide03, GuideAutoTeam }

// What the match tells and asks, in the order of a battle.
public partial class BattleScreen
{
    /// <summary>The loading screen is still up.</summary>
    public virtual bool IsLoading => false;

    /// <summary>Until it is, the first lesson opens the card offer and starts the rounds itself.</summary>
    public virtual bool IsFirstLessonOver => true;

    public virtual bool IsCoinIncomeShown => false;

    /// <summary>Online: the server has yet to answer, so the preparation timer stands still.</summary>
    public virtual bool IsWaitingForServer => false;

    /// <summary>The player is choosing whom to watch.</summary>
    public virtual bool IsChoosingField => false;

    /// <summary>Leaves the menus for the loading screen, which runs <paramref name="loaded"/> once, never inside this call.</summary>
    /// <param name="opponents">The computer players that were matched, if any.</param>
    public virtual void LoadScene(IReadOnlyList<AIInfo> opponents, Action loaded) => Runtime.Post(loaded);

    /// <summary>Builds the battle's screen for its type, with input blocked.</summary>
    public virtual void Show() { }

    /// <summary>The loading screen has gone: takes the focus and slides in the top bar and the list of participants.</summary>
    public virtual void StartBattle() { }

    /// <summary>Tells the story of the opening fight, and starts that fight.</summary>
    public virtual void PlayStory(BattleField field) => field.Guide00StartFight();

    /// <summary>The lines that are spoken before a round of an adventure stage, if there are any.</summary>
    public virtual void TellRoundStory(int stage, int round, Action next) => next();

    /// <summary>What the round brings: its coins, the participant's extra coins, and those of the field's streak.</summary>
    public virtual void ShowCoinIncome(int roundCoin, BattleField field) { }

    /// <summary>Shows the hero count, and in the adventure those buttons that the lessons have explained so far.</summary>
    public virtual void ShowUpHeroText() { }

    /// <summary>Goes on with the chain of first lessons.</summary>
    public virtual void CheckGuide() { }

    public virtual void BlockInput(bool blocked) { }

    /// <summary>All fields have begun the round: its number, the timer, the order of the participants and the buttons.</summary>
    public virtual void RefreshRound() { }

    /// <summary>Shows a magic card of the player for a moment.</summary>
    public virtual void ShowMagicCard(MagicCard card, MagicCardSelectType type, Action closed) => closed();

    /// <summary>The living participants take magic cards in turn. Calls back with the player's, or none.</summary>
    public virtual void DraftMagicCards(Action<MagicCard?> over) => over(null);

    /// <summary>The card offer. Once it has opened, the computer players may act.</summary>
    /// <param name="locked">Sets or releases the offer's lock; none leaves it to the player.</param>
    public virtual void OpenCardOffer(List<int> heroIds, bool? locked) => BattleManager.GetInstance().aiCanHandle = true;

    /// <summary>One of the offers that are laid out for a lesson.</summary>
    public virtual void OpenScriptedOffer(int index, bool? locked) => BattleManager.GetInstance().aiCanHandle = true;

    public virtual void StartLesson(BattleLesson lesson) { }

    /// <summary>Every frame of a match on the clock: the seconds left to prepare, or of the fight on the screen.</summary>
    public virtual void RefreshTime(float seconds) { }

    /// <summary>Less than a second of the preparation is left: keys are no longer taken.</summary>
    public virtual void LockKeys() { }

    /// <summary>The preparation time is up: hides the timer, closes whatever the player has open, and says when it has gone.</summary>
    public virtual void EndPreparation(Action closed) => closed();

    /// <summary>All fields are ready: hides the timer, the list of participants and what only serves the preparation.</summary>
    public virtual void ShowFightsBegin() { }

    /// <summary>Covers the change to another field.</summary>
    public virtual void PlayChangeFieldTrans(Action change) => change();

    /// <summary>All fights are over: drops a change of field that is under way, and closes what the player was looking at.</summary>
    public virtual void ShowFightsOver() { }

    /// <summary>Never calls back inside this call: the field that ended the round has yet to finish its own end of it.</summary>
    public virtual void ShowRoundStatistics(Action closed) => BattleManager.GetInstance().mono.After(Wait.NextFrame, closed);

    public virtual void ShowVictory(Action over) => over();

    /// <summary>Takes the focus away and closes all dialogs: the final standings are about to come.</summary>
    public virtual void ShowMatchOver() { }

    /// <summary>The final standings, from which the player leaves the battle.</summary>
    /// <param name="place">The player's; 0 to take it from the order of the fields.</param>
    public virtual void ShowStandings(int place) { }

    /// <summary>Says that the training is over, then unloads the scene, runs <paramref name="leave"/> and opens the main menu.</summary>
    public virtual void ShowTrainingOver(Action leave) { }

    /// <summary>A toast.</summary>
    public virtual void Notice(string text) { }

    public virtual void Inform(string text) { }

    /// <summary>The battle is over: removes its screen and the card offer.</summary>
    public virtual void Close() { }

    /// <summary>The health display that follows a commander.</summary>
    public virtual ChessPlayerStatusUI CreateCommanderStatus(ChessPlayer commander) => new();
}
