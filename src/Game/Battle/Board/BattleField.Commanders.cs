using System.Collections;
using static Lampshore.Game.AttributeAddValueType;

namespace Lampshore.Game;

// The commanders' part in the opening of a fight, and the magic cards that silence them.
public sealed partial class BattleField
{
    const int NobodyBlocks = 0, OwnCardBlocks = 1, RivalCardBlocks = 2;
    const float BlockSeconds = 2.6f;

    /// <summary>Whose magic card forbids all skills on this board: 0 nobody's, 1 this participant's, 2 the rival's.</summary>
    public int HasAllCantUseSkill() =>
        player.allCantUseSkill > 0 ? OwnCardBlocks
        : rivalchessplayer.Exists() && rival?.player.allCantUseSkill > 0 ? RivalCardBlocks
        : NobodyBlocks;

    /// <summary>Shows the card of that kind that this participant (<paramref name="self"/>) or the rival holds, if there is one.</summary>
    public void ShowChessPlayerCantUseSkill(bool self, AttributeAddValueType addType, Action complete)
    {
        var (holder, commander) = self ? (player, chess) : (Opponent.player, OpposingCommander);
        if (holder.equipBagList.FindLast(held => IsLastingCard(held, addType)) is { } card)
            Hud.ShowBlockingCard(GameManager.localdata.magicCardList.Known(card.id), commander, complete);
        else
            complete?.Invoke();
    }

    static bool IsLastingCard(EquipInfoVo held, AttributeAddValueType kind) =>
        GameManager.localdata.GetMagicCard(held.id) is { useType: MagicCardUseType.Level } card && card.addType == (int)kind;

    /// <summary>First the own commander, then the rival's, casts its opening skills and gives the buffs of its magic cards.</summary>
    IEnumerator OpenWithCommanders()
    {
        int blocker = HasAllCantUseSkill();
        var other = rivalchessplayer.Exists() ? rivalchessplayer : null;

        // Casts that stop the game begin between two frames, so that nobody loses a part of one.
        yield return nextGameFrame;
        if (progress != RoundProgress.FIGHTING1) yield break;

        chess.isSilenced = blocker != NobodyBlocks || (other != null && Opponent.player.rivalPlayerCantUseSkill > 0);
        if (!chess.isSilenced) chess.StartFight();
        this.AddBuffList(chess, player.equipBuffList);
        yield return chess.isSilenced
            ? ShowSilenced(chess, byOwnCard: blocker == OwnCardBlocks, blocker == NobodyBlocks ? RIVALCHESSCANTUSESKILL : ALLCANTUSESKILL)
            : WhileOpening(() => !chess.canMove);
        yield return nextGameFrame;
        if (other == null || progress != RoundProgress.FIGHTING1) yield break;

        other.isSilenced = blocker != NobodyBlocks || player.rivalPlayerCantUseSkill > 0;
        if (!other.isSilenced) other.StartFight();
        this.AddBuffList(other, Opponent.player.equipBuffList);
        if (!other.isSilenced) yield return WhileOpening(() => !other.canMove);
        else if (blocker == NobodyBlocks) yield return ShowSilenced(other, byOwnCard: true, RIVALCHESSCANTUSESKILL);
    }

    /// <summary>
    /// Shows a player who watches why the commander casts nothing. The fight then goes on as if that had taken no time: with the same
    /// beat of frames and steps.
    /// </summary>
    IEnumerator ShowSilenced(ChessPlayer commander, bool byOwnCard, AttributeAddValueType kind)
    {
        if (this != mine || this != current) yield break;
        double began = Time.Game;
        yield return Until(done => ShowChessPlayerCantUseSkill(byOwnCard, kind, done));

        bool everybody = kind == ALLCANTUSESKILL;
        var silenced = everybody ? AllUnits().Select(unit => unit.skeleton).Append(rivalchessplayer?.skeleton) : [];
        foreach (var figure in silenced.Append(commander.skeleton))
        {
            if (figure.Exists()) ShowEffect("skill/skill15", figure.Owner.Position, figure.SortingOrder + 1);
        }
        yield return Wait.RealSeconds(BlockSeconds);
        yield return Wait.Until(() => Time.IsInStepWith(began));
    }
}
