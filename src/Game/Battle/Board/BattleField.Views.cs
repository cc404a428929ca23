using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

// Which field is on the screen, and where the camera stands over it.
public sealed partial class BattleField
{
    /// <summary>From field to field, and how far left of the middle the camera stands while the player prepares.</summary>
    public const float fieldBetween = BoardLayout.FieldSpacing, fieldReadyToBattle = .8f;

    /// <summary>The camera's height over the card offer, the preparation and the fight.</summary>
    public const float chooseCardY = 10, normalY = 10.15f, battleY = 10.1f;

    const float CameraZ = -6.8f, OfferShift = .74f;
    const float WideView = 55, OfferView = 48, CloseView = 40;
    const float MoveSeconds = 1, OfferZoomSeconds = 2, ZoomSeconds = 2.5f, FollowRate = 10;

    Tween moveTweener, fieldOfViewTweener;

    static SceneObject Eye => Camera.Main.Owner;

    bool IsFighting => progress is RoundProgress.FIGHTING1 or RoundProgress.FIGHTING2;

    bool IsPreparing => progress <= RoundProgress.READY;

    /// <summary>The rival fights this field, and not somebody else.</summary>
    bool IsMutual => rival != null && rival.rival == this;

    Vector3 PreparationView => CameraPlace(-fieldReadyToBattle, normalY);
    Vector3 OfferPlace => CameraPlace(OfferShift, chooseCardY);
    Vector3 FightView => CameraPlace(0, battleY);

    /// <summary>This field's board is the one on the screen.</summary>
    public bool IsCurrent() => IsFighting ? usingSelfField && IsCurrentOrMirror() : this == current;

    /// <summary>This field's fight is on the screen, on whichever of the two boards.</summary>
    public bool IsCurrentOrMirror() => this == current || rival == current && IsMutual && usingSelfField != rival.usingSelfField;

    /// <summary>
    /// Blows land on the events of their animations; on other boards they land at once. The player's own fight is always played out,
    /// so that it does not matter to it where he looks.
    /// </summary>
    internal bool IsPlayedOut => this == mine || IsCurrentOrMirror();

    /// <summary>Brings this field onto the screen.</summary>
    public void ChangeTo(bool showTipArrow)
    {
        var before = current;
        before?.LeaveScreen();
        SkillOver();
        LookAtField();
        Mirror(false);
        Match.bgtrans.Position = BoardLayout.FieldOrigin(posid);
        if (!usingSelfField && IsFighting) LookAtHost();
        Match.SetFightingShow((usingSelfField ? this : rival).progress == RoundProgress.FIGHTING2);

        current = this;
        Hud.ChangeField(this, first: before == null, showTipArrow && this == mine);
        droplist.ForEach(drop => drop.ShowEquipName());
        ShowAllRatings();
    }

    public void LookAtField()
    {
        StopCamera();
        bool centred = Match.battletype is BattleType.BOSSCHALLENGE or BattleType.GUIDE00;
        Eye.Position = !IsPreparing ? FightView : centred ? CameraPlace(0, normalY) : PreparationView;
    }

    /// <summary>Shows this board as the rival sees it: left and right exchanged, and the two sides' colours too.</summary>
    public void Mirror(bool b)
    {
        var (own, other) = b ? (TeamType.RIVAL, TeamType.SELF) : (TeamType.SELF, TeamType.RIVAL);
        Camera.Main.Mirrored = b;
        foreach (var unit in AllUnits()) unit.status.Side = unit.teamtype == TeamType.SELF ? own : other;
        chess.ChangeTeam(own);
        if (rivalchessplayer.Exists()) rivalchessplayer.ChangeTeam(other);
    }

    /// <summary>The camera comes close and follows the hero until the round is over.</summary>
    public void SetSpecialHero(Hero hero)
    {
        specialHero = hero;
        Zoom(CloseView, ZoomSeconds).InRealTime();
    }

    public void ClearSpecialHero()
    {
        if (specialHero == null || !IsCurrent()) return;
        specialHero = null;
        Zoom(WideView, ZoomSeconds);
        MoveCamera(CameraPlace(0, normalY));
    }

    /// <summary>The view in which cards are bought and heroes placed: close over the board, with the backdrop dimmed.</summary>
    /// <param name="refreshgrid">The cells show where a hero may stand.</param>
    public void EnterChooseCard(bool refreshgrid)
    {
        SwitchView(PreparationView, OfferPlace, offerOpen: true);
        Zoom(OfferView, OfferZoomSeconds);
        if (refreshgrid) OpenOwnHalf();
    }

    public void QuitChooseCard()
    {
        SwitchView(OfferPlace, PreparationView, offerOpen: false);
        Zoom(WideView, ZoomSeconds);
        // Not the zoom's completion: whoever takes over the camera ends that, and the round waits for this.
        ClosePanelEndEffect = false;
        StopSequence(nameof(QuitChooseCard));
        StartSequence(EndClosing(), nameof(QuitChooseCard));
        CloseOwnHalf();
    }

    /// <summary>Draws all cells of one half in that state.</summary>
    public void RefreshGrids(GridType type, bool enemy)
    {
        foreach (var cell in board.Half(enemy)) cell.Refresh(type);
    }

    /// <summary>Marks every copy of that hero on board and bench, and no other; 0 marks none.</summary>
    public void RefreshSameHeroMark(int id)
    {
        foreach (var hero in GetTeamAndReadyHeroes())
        {
            if (hero.heroinfo.id == id) hero.StartSameMark();
            else hero.StopSameMark();
        }
    }

    /// <summary>Shows where heroes may stand, and dims the rival's half.</summary>
    public void OpenOwnHalf()
    {
        RefreshArea(GridType.CANTUSE, Enemy: true);
        RefreshArea(GridType.HASHERO, Enemy: false);
    }

    public void CloseOwnHalf()
    {
        RefreshArea(GridType.NORMAL, Enemy: true, close: true);
        RefreshArea(GridType.HASHERO, Enemy: false, close: true);
    }

    IEnumerator EndClosing()
    {
        yield return Wait.Seconds(ZoomSeconds);
        ClosePanelEndEffect = true;
    }

    Vector3 CameraPlace(float shift, float height) => new(fieldBetween * (posid - 1) + shift, height, CameraZ);

    /// <summary>A cast that has stopped the game comes to its blow at once, since nobody watches it any more.</summary>
    void LeaveScreen()
    {
        StopCamera();
        var board = usingSelfField ? this : rival;
        board.AllUnits().ForEach(unit => unit.HurryCast());
        board.chess.HurryCast();
        if (board.rivalchessplayer.Exists()) board.rivalchessplayer.HurryCast();
        board.SkillOver();
    }

    /// <summary>A mirrored field's fight is watched on its host's board.</summary>
    void LookAtHost()
    {
        moveTweener?.Kill();
        Eye.Position = rival.FightView;
        Match.bgtrans.Position = BoardLayout.FieldOrigin(rival.posid);
        rival.Mirror(true);
    }

    void SwitchView(Vector3 from, Vector3 to, bool offerOpen)
    {
        fieldOfViewTweener?.Kill(complete: true);
        moveTweener?.Kill(complete: true);
        Eye.Position = Eye.Position with { X = from.X };
        MoveCamera(to);
        Match.ChangeBgSkeleton(!offerOpen);
        foreach (var hero in readyherolist) hero?.status.ShowName(offerOpen);
    }

    void MoveCamera(Vector3 to)
    {
        moveTweener?.Kill();
        moveTweener = Eye.TweenPosition(to, MoveSeconds);
    }

    Tween Zoom(float to, float seconds)
    {
        fieldOfViewTweener?.Kill();
        return fieldOfViewTweener = Camera.Main.TweenFieldOfView(to, seconds);
    }

    void StopCamera()
    {
        moveTweener?.Kill();
        fieldOfViewTweener?.Kill(complete: true);
    }

    void FollowSpecialHero() =>
        Eye.Position = Vector3.Lerp(Eye.Position, specialHero.Owner.Position with { Z = CameraZ }, Time.RealDelta * FollowRate);
}
