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
        InitTeam(field);
        field.LookAtField();
        Hud.PlayStory(field);
    }

    static ChallengeRoundInfo? StoryTeam(TeamType side) => Data.GetChallengeRoundInfo(side == TeamType.SELF ? OwnStoryTeam : RivalStoryTeam);

    /// <summary>The opponent's field only stands in: it has no board and takes no part in the match.</summary>
    static void InitTeam(BattleField field)
    {
        var opponent = new SceneObject("rival", field.Owner).Add(new BattleField { Enabled = false, rival = field });
        field.player = new() { playername = "新手剧情", chessplayer = OwnStoryCommander, field = field };
        opponent.player = new() { playername = field.player.playername, chessplayer = RivalStoryCommander, field = opponent };
        field.rival = opponent;
        field.hp = StoryHp;
        field.maxhp = StoryHp;
        BattleField.current = field;

        field.ChessPlayerIn(OwnStoryCommander, TeamType.SELF, needStatusUi: false);
        field.ChessPlayerIn(RivalStoryCommander, TeamType.RIVAL, needStatusUi: false);
        field.HeroesIn(StoryTeam(TeamType.SELF), TeamType.SELF, showStatus: false);
        field.HeroesIn(StoryTeam(TeamType.RIVAL), TeamType.RIVAL, showStatus: false);
    }
}
