using System.Collections;

namespace Lampshore.Game;

// The fight that opens the game: two fixed teams and their commanders. It has no rounds: the story says when it begins.
public sealed partial class BattleManager
{
    /// <summary>The two teams are rounds of the adventure's table, behind those of all stages.</summary>
    public const int OwnStoryTeam = 10000, RivalStoryTeam = 10001;

    const int OwnStoryCommander = 6, RivalStoryCommander = 5, StoryHp = 10;

    public void StartGuide00()
    {
        Choose(BattleType.GUIDE00);
        Load();
    }

    public void Guide00LoadOver()
    {
        BuildStage();
        var field = NewField(1);
        fieldlist.Add(field);
        mono.StartSequence(SetTheScene(field));
    }

    /// <summary>Behind the loading screen, a team a picture: both at once would halt it.</summary>
    static IEnumerator SetTheScene(BattleField field)
    {
        SeatPlayers(field);
        yield return Wait.NextFrame;
        InitTeam(field, TeamType.SELF, OwnStoryCommander);
        yield return Wait.NextFrame;
        InitTeam(field, TeamType.RIVAL, RivalStoryCommander);
        yield return Wait.NextFrame;
        field.LookAtField();
        Hud.PlayStory(field);
    }

    static ChallengeRoundInfo StoryTeam(TeamType side) => Data.changeroundlist.Known(side == TeamType.SELF ? OwnStoryTeam : RivalStoryTeam);

    /// <summary>The opponent's field only stands in: it has no board and takes no part in the match.</summary>
    static void SeatPlayers(BattleField field)
    {
        var opponent = new SceneObject("rival", field.Owner).Add(new BattleField { Enabled = false, rival = field });
        field.player = new() { playername = "新手剧情", chessplayer = OwnStoryCommander, field = field };
        opponent.player = new() { playername = field.player.playername, chessplayer = RivalStoryCommander, field = opponent };
        field.rival = opponent;
        field.hp = StoryHp;
        field.maxhp = StoryHp;
        BattleField.current = field;
    }

    static void InitTeam(BattleField field, TeamType side, int commander)
    {
        field.ChessPlayerIn(commander, side, needStatusUi: false);
        field.HeroesIn(StoryTeam(side), side, showStatus: false);
    }
}
