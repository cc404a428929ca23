using System.Numerics;

namespace Lampshore.Tests.Battle;

/// <summary>For what the player does between two fights, on the real screen.</summary>
public abstract class PreparationTest : LiveBattleTest
{
    protected const int Gunner = 101, Guard = 102, Fox = 301, Monk = 302;

    protected static BattleChooseCardPanel Offer => BattleChooseCardPanel.Current;
    protected static TeamPanel Team => TeamPanel.Current;
    protected static CurrentLevelPlayerInfo Run => Save.levelplayerinfo;

    /// <summary>A match without a deadline, at its first offer.</summary>
    protected void OpenMatch(int coins = 12)
    {
        StartBattle(BattleType.BattleTrain);
        AwaitOffer();
        StopTheClock();
        Mine.AddCoin(coins - Mine.coin, true);
    }

    /// <summary>Starts a fight of an adventure stage, counted from 0.</summary>
    /// <param name="atOffer">What is done before the offer listens.</param>
    /// <param name="inDialogue">What is done until the offer comes. He presses OK if nothing is given.</param>
    protected void StartAdventure(int stage, int fight = 0, int coins = 12, Action? prepare = null, Action? atOffer = null,
        Action? inDialogue = null)
    {
        inDialogue ??= () => Host.Press(Key.Return);
        BeginRunOf(stage);
        Save.ReachedStage(stage).star = 0; // whoever has won it hears no dialogue
        var round = Data.GetCurrentRoundInfoList(stage, false).FindAll(row => row.type == ChallengeType.Monster)[fight];
        Run.RoundLevel = round.roundid;
        Run.Coin = coins;
        Run.SceneID = Data.GetCurrentUnlockScene(stage);
        prepare?.Invoke();
        Match.StartChallenge(round.roundid);
        Until(() =>
        {
            if (!BattleChooseCardPanel.IsOpen) inDialogue();
            return BattleChooseCardPanel.IsOpen;
        });
        atOffer?.Invoke();
        AwaitOffer();
    }

    /// <summary>Fills the board, and then seats so many on the bench.</summary>
    protected static void FillTeam(int bench) => GiveHeroes(Match.GetHeroCountMax(Mine) + bench);

    protected static Vector2 PointOf(Grid cell) => BoardPointer.PointOf(cell);

    protected void ClickAt(Func<Vector2> point)
    {
        Settle();
        Host.Click(point());
    }
}
