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
        var (holder, commander) = self ? (player, chess) : (rival.player, rivalchessplayer);
        if (holder.equipBagList.FindLast(held => IsLastingCard(held, addType)) is { } card)
            Hud.ShowBlockingCard(GameManager.localdata.GetMagicCard(card.id), commander, complete);
        else
            complete?.Invoke();
    }

    static bool IsLastingCard(EquipInfoVo held, AttributeAddValueType kind) =>
        GameManager.localdata.GetMagicCard(held.id) is { useType: MagicCardUseType.Level } card && card.addType == (int)kind;

    /// <summary>First the own commander, then the rival's, casts its opening skills and gives the buffs of its magic cards.</summary>
    IEnumerator OpenWithCommanders()
    {
        int blocker = HasAllCantUseSkill();
        bool hasRival = rivalchessplayer.Exists();

        // Casts that stop the game begin between two frames, so that nobody loses a part of one.
        yield return nextGameFrame;
        if (progress != RoundProgress.FIGHTING1) yield break;

        chess.isSilenced = blocker != NobodyBlocks || (hasRival && rival.player.rivalPlayerCantUseSkill > 0);
        if (!chess.isSilenced) chess.StartFight();
        this.AddBuffList(chess, player.equipBuffList);
        yield return chess.isSilenced
            ? ShowSilenced(chess, byOwnCard: blocker == OwnCardBlocks, blocker == NobodyBlocks ? RIVALCHESSCANTUSESKILL : ALLCANTUSESKILL)
            : WhileOpening(() => !chess.canMove);
        yield return nextGameFrame;
        if (!hasRival || progress != RoundProgress.FIGHTING1) yield break;

        rivalchessplayer.isSilenced = blocker != NobodyBlocks || player.rivalPlayerCantUseSkill > 0;
        if (!rivalchessplayer.isSilenced) rivalchessplayer.StartFight();
        this.AddBuffList(rivalchessplayer, rival.player.equipBuffList);
        if (!rivalchessplayer.isSilenced) yield return WhileOpening(() => !rivalchessplayer.canMove);
        else if (blocker == NobodyBlocks) yield return ShowSilenced(rivalchessplayer, byOwnCard: true, RIVALCHESSCANTUSESKILL);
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
        foreach (var figure in silenced.Append(commander.skeleton).Where(figure => figure.Exists()))
            ShowEffect("skill/skill15", figure.Owner.Position, figure.SortingOrder + 1);
        yield return Wait.RealSeconds(BlockSeconds);
        yield return Wait.Until(() => Time.IsInStepWith(began));
    }
}
