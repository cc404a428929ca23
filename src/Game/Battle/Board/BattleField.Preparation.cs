namespace Lampshore.Game;

// What the preparation still asks of a participant, how the board looks meanwhile, and getting ready.
public sealed partial class BattleField
{
    /// <summary>What <see cref="Hero.ToGray"/> takes.</summary>
    internal const int InColour = 0, Grey = 1, DeepGrey = 2;

    public void Ready()
    {
        CheckHeroCount();
        progress = RoundProgress.READY;
        if (this == current && this == mine) Hud.ChangeFieldBtns(this);
        Hud.RefreshFieldStatus(this);
        Hud.RefreshRoundNote(this);
        Match.CheckAllField(RoundProgress.READY);
    }

    public void ReadyCancel()
    {
        progress = RoundProgress.PREPARE;
        if (this == current)
        {
            Hud.ChangeFieldBtns(this);
            Hud.ChooseReadyBtn();
            Hud.RefreshRoundNote(this);
        }
        Hud.RefreshFieldStatus(this);
    }

    /// <summary>The hint to buy: 1 because there is no hero at all, 2 because there are room and coins.</summary>
    public bool NeedCallHero(int index) => index switch
    {
        1 => !HasHeroOnField(),
        2 => (BoardHasRoom || !IsHandCardOverMax()) && coin > CallCost,
        _ => false,
    };

    /// <summary>The hint to place heroes.</summary>
    public bool NeedTeamHero() => myherolist.Count == 0 || (BoardHasRoom && GetReadyHeroCount() > 0);

    /// <summary>The hint to fight: 1 because the team is complete, 2 because it cannot be completed.</summary>
    public bool NeedStartFight(int index) => index switch
    {
        1 => myherolist.Count == HeroCap && coin < RefreshCost + CallCost,
        2 => BoardHasRoom && GetReadyHeroCount() == 0 && coin < CallCost,
        _ => false,
    };

    public bool HasHeroOnField() => myherolist.Count + GetReadyHeroCount() > 0;

    /// <summary>Repaints one half of the board. With <see cref="GridType.CANTUSE"/>, all heroes but the chosen kind turn grey.</summary>
    /// <param name="close">Empty own cells are no longer shown as open.</param>
    /// <param name="hideunused">Empty own cells are shown only faintly.</param>
    /// <param name="handchoosecard">A bench slot that never turns grey.</param>
    /// <param name="isrefreshhero">The heroes on the cells are repainted too.</param>
    public void RefreshArea(
        GridType type, bool Enemy, bool close = false, bool hideunused = false, int handchoosecard = -1, bool isrefreshhero = true,
        int chooseId = 0)
    {
        bool Greys(Hero hero) => type == GridType.CANTUSE && hero.heroinfo.id != chooseId;
        if (!Enemy && this == current)
        {
            foreach (var (slot, hero) in readyherolist.Index()) hero?.ToGray(slot != handchoosecard && Greys(hero) ? Grey : InColour);
        }

        var emptyLook = close ? GridType.HASHERO : hideunused ? GridType.CANCHOOSE2 : GridType.CANCHOOSE;
        foreach (var cell in board.Half(Enemy))
        {
            var hero = cell.GetFirstHero();
            cell.Refresh(Enemy ? type : hero != null ? GridType.HASHERO : emptyLook, close);
            if (isrefreshhero) hero?.ToGray(!Greys(hero) ? InColour : Enemy ? DeepGrey : Grey);
        }
    }
}
