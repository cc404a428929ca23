using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

// The end of a fight: every survivor turns into stars, and each star takes one point of health from the beaten commander.
public sealed partial class BattleField
{
    /// <summary>The sorting order of stars and of their blow.</summary>
    const int StarOrder = 50;

    const float StarHopSeconds = .6f, StarDiveSeconds = .5f, EliminationSeconds = 2;

    static readonly Vector3 starLift = new(0, .5f, 0), damageLift = new(0, .75f, 0);

    /// <summary>Ends the fight when the last unit of a side has finished dying.</summary>
    public void CheckAllDead() => CheckAllDead(false, _ => EndFight(won: true), _ => EndFight(won: false));

    /// <summary>
    /// Calls <paramref name="win"/> when the rival's side is wiped out, else <paramref name="lose"/> when the own is, with the number
    /// of the beaten side's survivors. A side that still waits for a summon is not wiped out, and nothing is
    /// decided while a helper is coming in.
    /// </summary>
    /// <param name="beforeAnimation">A unit counts as dead from the moment it falls. The winners then lose their buffs.</param>
    public void CheckAllDead(bool beforeAnimation, Action<int> win, Action<int> lose)
    {
        if (pauseFight || progress is < RoundProgress.FIGHTING1 or > RoundProgress.FIGHTEND1) return;
        if (rivalWaitCallSummon < 1 && AreDead(rivalherolist, beforeAnimation) && AreDead(rivalSummonList, beforeAnimation))
        {
            win(0);
            if (beforeAnimation) GetAllMyHeroes(true).ForEach(unit => unit.ClearBattleBuff());
        }
        else if (selfWaitCallSummon < 1 && AreDead(myherolist, beforeAnimation) && AreDead(mySummonList, beforeAnimation))
        {
            if (beforeAnimation) GetAllRivalHeroes(true).ForEach(unit => unit.ClearBattleBuff());
            else if (Match.IsMonsterRound() && hp <= GetAllRivalHeroes(true).Sum(unit => unit.GetAttackStar())) FallToMonsters();
            lose(0);
        }
    }

    /// <summary>For the moment at which the rival's last unit falls.</summary>
    public void RoundWinTip(int rivalCount) => AnnounceResult("roundWin", leastFields: 2, "battle/SFX_finish_map", rivalCount);

    public void RoundLoseTip(int selfCount) => AnnounceResult("roundLose", leastFields: 3, "battle/SFX_lose_wave", selfCount);

    /// <summary>It changes nobody's health: the loser's own field does that, and this one shows the same.</summary>
    public IEnumerator winEffect()
    {
        if (progress >= RoundProgress.FIGHTEND2) yield break;
        progress = RoundProgress.FIGHTEND2;
        CountMonsterKills(rivalherolist.Count);

        chess.Win();
        foreach (var unit in GetAllMyHeroes(true).Where(unit => unit.attribute.hp > 0))
        {
            unit.ClearBattleBuff();
            unit.WinEffect();
        }
        yield return Wait.Seconds(chess.getAnimationLength("victory"));

        if (IsMutual) yield return Strike(GetAllMyHeroes(true), OpposingCommander, rival.fieldState != FieldState.Invincible, HurtRival);
        yield return CheckDrop();
        RoundWin();
    }

    public IEnumerator loseEffect()
    {
        if (progress >= RoundProgress.FIGHTEND2) yield break;
        progress = RoundProgress.FIGHTEND2;
        CountMonsterKills(rivalherolist.Count(monster => monster.HasDead(true, true)));

        if (Match.shipLoseEffect || CommandersAreSafe) Match.shipLoseEffect = false;
        else yield return SufferDefeat();

        if (Match.battletype == BattleType.BattleChallenge && this == current) yield return Until(done => Hud.ShowHpLesson(chess, done));
        yield return CheckChessLater();
    }

    public IEnumerator CheckChessLater()
    {
        yield return hp < 1 ? Wait.Seconds(EliminationSeconds) : CheckDrop();
        RoundLose();
    }

    /// <summary>One star hops away from the target and then dives at it. It only shows; the rules wait for its time.</summary>
    public void starAttack(Vector3 pos, Vector3 targetpos)
    {
        if (ShowEffect("starattack", pos, StarOrder)?.Owner is not { } star) return;
        star.SetParentInPlace(Owner);
        static float Between(float low, float high) => float.Lerp(low, high, Random.Shared.NextSingle());
        var top = pos + new Vector3(Between(.2f, 1) * (pos.X < targetpos.X ? -1 : 1), Between(.3f, 1.8f), 0);
        star.TweenJump(top, 1, 1, StarHopSeconds)
            .OnComplete(() => star.TweenPosition(targetpos + starLift, StarDiveSeconds).Eased(Ease.CubicIn).OnComplete(star.Destroy));
    }

    static bool AreDead(List<Hero> units, bool beforeAnimation)
    {
        foreach (var unit in units)
        {
            if (!unit.HasDead(beforeAnimation, true)) return false;
        }
        return true;
    }

    /// <summary>What the winner's magic cards and talents make of its stars in a ranked match.</summary>
    static int DamageOf(int stars, Player? winner) =>
        IsRanked && winner != null ? stars * (winner.playerDoubleDamage ? 2 : 1) + winner.addWinDamage : stars;

    /// <summary>Nothing waits for those who were still to rise again, so they do it now.</summary>
    void EndFight(bool won)
    {
        AllUnits().ForEach(unit => unit.RiseAgain());
        CheckRivalMirror(won);
        StartSequence(won ? winEffect() : loseEffect());
    }

    /// <summary>Monsters cannot finish the last participant: somebody has to win the match.</summary>
    void FallToMonsters() => fieldState =
        usingSelfField && !Match.fieldlist.Exists(other => other != this && other.fieldState == FieldState.Alive)
            ? FieldState.Invincible
            : FieldState.Dead;

    void AnnounceResult(string tip, int leastFields, string sound, int survivors)
    {
        if (this != current) return;
        if (this == mine && Match.fieldlist.Count >= leastFields) Hud.ShowTip(tip);
        Audio.PlaySound(sound);
        Audio.SetVolume(volumLevel.Low);
        Hud.RefreshTopHeroNumber(survivors);
    }

    void CountMonsterKills(int count)
    {
        if (IsRanked && isSelf() && monsterround != null) Save.CheckTaskByType(TaskType.MatchKill, count);
    }

    /// <summary>The survivors vanish. If they do <paramref name="harm"/>, their stars fly and <paramref name="hit"/> follows.</summary>
    IEnumerator Strike(List<Hero> survivors, ChessPlayer commander, bool harm, Func<int, IEnumerator> hit)
    {
        int stars = 0;
        foreach (var unit in survivors)
        {
            var place = unit.Owner.Position;
            ShowEffect("2D_PickItem_01", place, unit.skeleton.SortingOrder + 1);
            if (unit.GetAttackStar() is < 1 or > Hero.MostStars) Log.Info("怎么会有星数不对的英雄?");
            unit.hasChangeStar = true;
            unit.Hide(true);
            for (int i = 0; harm && i < unit.GetAttackStar(); i++, stars++) starAttack(place + starLift, commander.Owner.Position);
        }
        if (!harm) yield break;

        if (stars > 0)
        {
            PlayInView("battle/stars_fly");
            yield return Wait.Seconds(StarHopSeconds + StarDiveSeconds);
        }
        ShowEffect("skill/2D_GroundExplode_01", commander.Owner.Position, StarOrder);
        PlayInView("battle/stars_hit");
        if (Match.battletype == BattleType.GUIDE00) Guide00OverHandle(isWin: commander != chess);
        else yield return hit(stars);
    }

    internal void PlayInView(string sound)
    {
        if (IsCurrentOrMirror()) AudioManager.GetInstance().PlaySound(sound);
    }

    Wait ShowDamage(ChessPlayer commander) => Until(done => Hud.InitChessDamage(losehp, commander.Owner.Position + damageLift, this, done));

    IEnumerator HurtRival(int stars)
    {
        var (rival, commander) = (Opponent, OpposingCommander);
        losehp = DamageOf(stars, player);
        var label = ShowDamage(commander);
        // The rival's own field may have used up its rescue already.
        bool rescued = IsRanked && (rival.player.playerDeadRecoverToOne > 0 || rival.wasRescued);
        shownRivalHp = Math.Max(shownRivalHp - losehp, rescued ? 1 : 0);
        if (shownRivalHp > 0) commander.Lose();
        else commander.Dead();
        commander.status?.RefreshHp(shownRivalHp, rival.maxhp);
        yield return label;
    }

    IEnumerator SufferDefeat()
    {
        wasRescued = false;
        if (rivalchessplayer.Exists())
        {
            rivalchessplayer.Win();
            yield return Wait.Seconds(rivalchessplayer.getAnimationLength("victory"));
        }
        var winners = GetAllRivalHeroes(true);
        winners.ForEach(unit => unit.ClearBattleBuff());
        bool alone = Match.battletype is BattleType.BattleChallenge or BattleType.GUIDE00;
        if (Match.battletype != BattleType.BattleChallenge)
        {
            rivalCurrentRating = 0;
            rivalHighestRating = 0;
            RefreshRating(false, false, true);
            RefreshRatingProgress(false, true, 0);
        }
        yield return Strike(winners, chess, harm: alone || fieldState != FieldState.Invincible, TakeDamage);
    }

    IEnumerator TakeDamage(int stars)
    {
        losehp = DamageOf(stars, rival?.player);
        if (this == mine && Match.LockPlayerHp) losehp = Math.Min(losehp, hp - 1);
        if (Match.battletype != BattleType.BattleTest) hp = Math.Max(hp - losehp, 0);
        var label = ShowDamage(chess);

        if (hp > 0) chess.Lose();
        else if (IsRanked && player.playerDeadRecoverToOne > 0) yield return Rescue();
        else AnnounceElimination();
        RefreshHpShow();
        yield return label;
    }

    /// <summary>A magic card leaves the commander one point of health, and is spent with its last rescue.</summary>
    IEnumerator Rescue()
    {
        bool last = --player.playerDeadRecoverToOne == 0;
        var cards = player.equipBagList.FindAll(held => IsLastingCard(held, AttributeAddValueType.CHESSDEADRECOVERTOONE));
        if (last) UseUp(cards);
        chess.Lose();
        RefreshHpShow();
        hp = 1;
        wasRescued = true;
        if (this == mine && this == current && cards.Count > 0) yield return Until(done => Hud.ShowRescue(cards[0], last, chess, done));
    }

    void AnnounceElimination()
    {
        chess.Dead();
        string winner = monsterround?.name ?? rival?.player.GetUbbName(NameIconScale, RivalIsMirror()) ?? "未知棋手";
        Hud.ShowBulletTip($"{player.GetUbbName(NameIconScale, false)}被{winner}淘汰了");
    }
}
