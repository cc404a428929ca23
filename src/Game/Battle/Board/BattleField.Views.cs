using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

// Which field is on the screen, and what of it.
public sealed partial class BattleField
{
    /// <summary>From field to field, and how far left of the middle the camera stands while the player prepares.</summary>
    public const float fieldBetween = BoardLayout.FieldSpacing, fieldReadyToBattle = .8f;

    /// <summary>The camera's height over the card offer, the preparation and the fight.</summary>
    public const float chooseCardY = 10, normalY = 10.15f, battleY = 10.1f;

    bool IsFighting => progress is RoundProgress.FIGHTING1 or RoundProgress.FIGHTING2;

    bool IsPreparing => progress <= RoundProgress.READY;

    /// <summary>The rival fights this field, and not somebody else.</summary>
    [MemberNotNullWhen(true, nameof(rival))]
    bool IsMutual => rival != null && rival.rival == this;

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
        Match.SetFightingShow(Host.progress == RoundProgress.FIGHTING2);

        current = this;
        Hud.ChangeField(this, first: before == null, showTipArrow && this == mine);
        droplist.ForEach(drop => drop.ShowEquipName());
        ShowAllRatings();
    }

    public void LookAtField()
    {
        bool centred = Match.battletype is BattleType.BOSSCHALLENGE or BattleType.GUIDE00;
        Hud.Eye.Stop();
        Hud.Eye.Place(this, !IsPreparing ? FieldView.Fight : centred ? FieldView.Centre : FieldView.Preparation);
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
        Hud.Eye.SingleOut();
    }

    public void ClearSpecialHero()
    {
        if (specialHero == null || !IsCurrent()) return;
        specialHero = null;
        Hud.Eye.LeaveHero(this);
    }

    /// <summary>The view in which cards are bought and heroes placed: close over the board, with the backdrop dimmed.</summary>
    /// <param name="refreshgrid">The cells show where a hero may stand.</param>
    public void EnterChooseCard(bool refreshgrid)
    {
        Hud.Eye.ComeClose(this);
        ShowOfferLook(true);
        if (refreshgrid) OpenOwnHalf();
    }

    public void QuitChooseCard()
    {
        Hud.Eye.GoBack(this);
        ShowOfferLook(false);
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
        yield return Wait.Seconds(FieldCamera.ZoomSeconds);
        ClosePanelEndEffect = true;
    }

    /// <summary>A cast that has stopped the game comes to its blow at once, since nobody watches it any more.</summary>
    void LeaveScreen()
    {
        Hud.Eye.Stop();
        var board = Host;
        board.AllUnits().ForEach(unit => unit.HurryCast());
        board.chess.HurryCast();
        if (board.rivalchessplayer.Exists()) board.rivalchessplayer.HurryCast();
        board.SkillOver();
    }

    /// <summary>A mirrored field's fight is watched on its host's board.</summary>
    void LookAtHost()
    {
        Hud.Eye.Place(Host, FieldView.Fight);
        Match.bgtrans.Position = BoardLayout.FieldOrigin(Host.posid);
        Host.Mirror(true);
    }

    /// <summary>The backdrop is dim and the bench has names while cards are on offer.</summary>
    void ShowOfferLook(bool open)
    {
        Match.ChangeBgSkeleton(!open);
        foreach (var hero in readyherolist) hero?.status.ShowName(open);
    }
}
