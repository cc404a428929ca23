using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>A commander beside the board: it casts skills for its side, and takes the blows when that side has lost.</summary>
public sealed partial class ChessPlayer(Figure skeleton) : Component
{
    public const int SortingOrder = 40;

    const string Idle = "idle";
    const float FirstPose = .1f;

    static readonly Vector3 farewellLift = new(0, .2f, 0);

    /// <summary>The field on which it stands, which for a rival's is not its own.</summary>
    public BattleField field;

    public TeamType teamtype;
    public readonly Figure skeleton = skeleton;
    public ChessPlayerInfo info;

    /// <summary>Also the level of all its skills.</summary>
    public int playerlv;

    public ChessPlayerStatusUI? status;

    /// <summary>The last hero of its side to fall will rise again, after so many seconds.</summary>
    public bool lastDeadHeroRevive;

    public float lastDeadHeroReviveWaitTime;

    /// <summary>Its opening cast is over, so the fight may begin.</summary>
    public bool canMove;

    /// <summary>A magic card forbids all its skills in this fight.</summary>
    public bool isSilenced;

    /// <param name="pos">Within the field.</param>
    public void Init(BattleField fd, Player player, Vector3 pos, TeamType type, bool needStatusUi)
    {
        field = fd;
        teamtype = type;
        Owner.LocalPosition = pos;
        info = GameManager.localdata.KnownCommander(player.chessplayer);
        playerlv = player.chessplayerlv;
        lastDeadHeroRevive = player.lastDeadHeroRevive;
        lastDeadHeroReviveWaitTime = player.lastDeadHeroReviveWaitTime;
        skeleton.Event += HandleEvent;
        LearnSkills();
        if (needStatusUi)
        {
            status = BattleScreen.Current.CreateCommanderStatus(this);
            RefreshQualityAndLevel();
            status.RefreshHp(player.field.hp, player.field.maxhp);
        }
        FaceToRight(type == TeamType.SELF);
        skeleton.Advance(FirstPose);
    }

    public void Reset()
    {
        canMove = false;
        fightSeconds = 0;
        Owner.Visible = true;
    }

    public void RefreshQualityAndLevel() => status?.RefreshQualityAndLevel(info.quality, playerlv);

    public void FaceToRight(bool b) => skeleton.FlipX = !b;

    /// <summary>Its look for the side on which it is seen. A rival who is really fighting elsewhere is a ghost, and stays one.</summary>
    public void ChangeTeam(TeamType type)
    {
        bool isGhost = type == TeamType.RIVAL && field.rival?.rival != field;
        if (isGhost)
        {
            skeleton.Tint = new() { Ghost = true, Color = FigureTint.CopyLight };
            skeleton.Jitter = FigureTint.CopyJitter;
        }
        status?.Show(!isGhost);
    }

    public void Win() => React("victory");

    public void Lose() => React("hurt");

    public void Dead() => SetAniamtion("dead", r: true, l: false);

    /// <param name="r">Also when it is playing already.</param>
    /// <param name="l">In a loop.</param>
    public void SetAniamtion(string n, bool r, bool l, Action? complete = null)
    {
        if (skeleton.Speed == 0) skeleton.Speed = 1;
        if (r || skeleton.AnimationName != n) skeleton.Play(n, l).Completed += complete;
    }

    public void AddAniamtion(string n, float time) => skeleton.Queue(n, loop: true, time);

    public float getAnimationLength(string n) => skeleton.Duration(n);

    /// <summary>It vanishes, and its figure goes back to the pool.</summary>
    public void Destroyself()
    {
        field.ShowEffect("2D_PickItem_01", Owner.Position + farewellLift, skeleton.SortingOrder + 1);
        CheckIngoreTimeScale();
        Destroy();
        GameManager.ReturnSkeleton(skeleton);
    }

    protected override void OnDestroyed()
    {
        skeleton.Event -= HandleEvent;
        DropStatus();
    }

    void HandleEvent(TrackEntry entry, AnimationEvent happening)
    {
        if (happening.Name == Cast) Strike();
        else if (happening.Name == "dead") DropStatus();
    }

    void React(string animation)
    {
        if (!field.IsCurrentOrMirror()) return;
        CheckIngoreTimeScale();
        SetAniamtion(animation, r: true, l: false);
        AddAniamtion(Idle, getAnimationLength(animation));
    }

    void DropStatus()
    {
        status?.Dispose();
        status = null;
    }
}
