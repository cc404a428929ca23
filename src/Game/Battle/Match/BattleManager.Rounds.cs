using System.Collections;

namespace Lampshore.Game;

// The round loop: pairing, the preparation timer, the start of all fights together, and the next round.
public sealed partial class BattleManager
{
    /// <summary>Up to these ranks the player is paired first, and a field that is left over fights the player.</summary>
    const int LastRankPairedFirst = 998, LastRankMeetingLeftovers = 10;

    /// <summary>The testers' speed, and that of the others while the player only waits for them.</summary>
    const int FastSpeed = 5, HurriedSpeed = 4;

    const float ZoomInSeconds = 1, ZoomOutSeconds = 2.5f;

    /// <summary>The last round whose end has been acted on: fields may report it more than once.</summary>
    int closedRound;

    /// <summary>The preparation ends by itself when its time is up.</summary>
    public bool IsOnTheClock => battletype is BattleType.BattleRank or BattleType.BattleTrain;

    /// <summary>1, or more while the player has done his part of this phase and means to watch nobody else's.</summary>
    public int PaceOfOthers => IsOnTheClock && BattleField.current == Mine && IsPlayerAlive && !Hud.IsChoosingField
        && Mine.progress is RoundProgress.READY or RoundProgress.FIGHTEND3 ? HurriedSpeed : 1;

    static bool IsPlayerAlive => Mine.hp > 0;

    bool AreFightsOn => fieldlist.Exists(one => one.progress is >= RoundProgress.FIGHTING1 and < RoundProgress.FIGHTEND3);

    public void RoundStart()
    {
        if (BattleField.current != Mine && (IsPlayerAlive || Viewed.hp <= 0)) Mine.ChangeTo(false);
        timeCounting = Config.RankHandleTime;
        preparetimeCountingSwitch = true;
        foreach (var field in fieldlist)
        {
            field.rival = null;
            field.usingSelfField = true;
        }

        var order = GameManager.RandomSort(fieldlist);
        if (rank.id <= LastRankPairedFirst && order.Contains(Mine))
        {
            order.Remove(Mine);
            order.Insert(0, Mine);
        }
        foreach (var field in order) field.RoundStart();

        if (battletype == BattleType.BOSSCHALLENGE && Account.formationId > 0) FormUp(Account.formationId);
        foreach (var field in order) ChooseBoard(field);
        Hud.RefreshRound();
    }

    /// <summary>A field without a rival if there is one. One that is left over fights the likeness of a field that has a rival.</summary>
    public BattleField? GetRival(BattleField field)
    {
        var candidates = fieldlist.FindAll(other => other.hp > 0 && other != field && other != field.rival);
        if (candidates.Count == 0) return field.rival?.hp > 0 ? field.rival : null;

        var free = candidates.FindAll(other => other.rival == null);
        return free.Count > 0 ? Rng.Pick(free)
            : rank.id <= LastRankMeetingLeftovers && candidates.Contains(Mine) ? Mine
            : Rng.Pick(candidates);
    }

    public List<BattleField> GetRivalWillFightWithMe(BattleField field) =>
        fieldlist.FindAll(other => other != field && other.hp > 0 && other.rival == field);

    /// <summary>A field has come to this point of the round. When all living ones have, the match moves on.</summary>
    public void CheckAllField(RoundProgress progress)
    {
        if (fieldlist.Exists(field => field.progress != progress)) return;
        RefreshSpeed(progress);
        if (progress == RoundProgress.READY) StartFights();
        else if (progress == RoundProgress.FIGHTEND3 && closedRound != round) CloseRound();
    }

    /// <summary>Begins the next round, or ends the match when nobody is left to fight.</summary>
    public void RoundOver()
    {
        if (fieldlist.Count <= 1 && !IsAdventure)
        {
            FinishMatch();
            return;
        }
        if (IsPlayerAlive) Hud.BlockInput(true);
        aiCanHandle = !IsPlayerAlive;
        round++;
        Camera.Main.TweenFieldOfView(PreparationView, ZoomOutSeconds);
        foreach (var field in fieldlist)
        {
            field.extracoin = field.player.morecoinAdd;
            field.AddCoin(GetCoinByRound() + field.extracoin, true);
        }
        RoundStart();
    }

    public void ChangeSpeed()
    {
        speedup = speedup == 0 ? FastSpeed : 0;
        Hud.Inform(speedup > 0 ? "测试加速已[color=#06B813]开启[/color]" : "加速已[color=#FF0000]关闭[/color]");
        if (battleprogress != BattleProgress.READY) Viewed.SkillOver();
        RefreshSpeed(RoundProgress.READY);
    }

    /// <summary>The chosen speed holds from the moment when all fields are ready until all fights are over.</summary>
    public void RefreshSpeed(RoundProgress progress) => TimeScale.Speed = progress == RoundProgress.READY ? (int)speedup : 1;

    public void ChangeAuto() => auto = !auto;

    static void FormUp(int formation)
    {
        Mine.formationInfoVo = new(formation, priorityType: 1);
        Mine.FormUp(inside: false);
    }

    /// <summary>Two fields that are each other's rival fight on one board: the player's, or that of the later one.</summary>
    static void ChooseBoard(BattleField field)
    {
        if (field != Mine && field.rival is { usingSelfField: true } rival && rival.rival == field) field.usingSelfField = false;
    }

    void Update()
    {
        if (!IsOnTheClock) return;
        if (preparetimeCountingSwitch) CountPreparationTime();
        else if (battleprogress == BattleProgress.FIGHTING) Hud.RefreshTime(Viewed.timeCounting);
        if (AreFightsOn) TimeScale.Speed = Math.Max(PaceOfOthers, (int)speedup);
    }

    void CountPreparationTime()
    {
        if (isDrafting || Hud.IsWaitingForServer) return;
        timeCounting -= Time.RealDelta;
        Hud.RefreshTime(timeCounting);
        if (timeCounting < 1 && IsPlayerAlive) Hud.LockKeys();
        if (timeCounting > 0) return;

        preparetimeCountingSwitch = false;
        mono.StartSequence(EndTimeReady());
    }

    IEnumerator EndTimeReady()
    {
        bool isClosed = false;
        Hud.EndPreparation(() => isClosed = true);
        while (!isClosed) yield return Wait.FixedStep;
        if (Mine.progress == RoundProgress.PREPARE) Mine.CallUpAtLast();
        foreach (var field in fieldlist.ToList())
        {
            while (!field.isSelf() && !field.IsAIOnceHandleOver) yield return Wait.FixedStep;
            if (field.progress == RoundProgress.PREPARE) field.Ready();
        }
    }

    void StartFights()
    {
        preparetimeCountingSwitch = false;
        roundDeadCount = 0;
        Tween.KillAll(Camera.Main.Owner);
        Camera.Main.TweenFieldOfView(FightView, ZoomInSeconds);
        if (IsPlayerAlive && BattleField.current != Mine) Hud.PlayChangeFieldTrans(() => Mine.ChangeTo(false));

        PreloadRival(IsPlayerAlive ? Mine : Viewed);
        foreach (var field in fieldlist.ToList()) mono.StartSequence(field.StartFight());
        Hud.ShowFightsBegin();
    }

    void CloseRound()
    {
        closedRound = round;
        if (IsRanked && fieldlist.Count > 1) Save.RefreshMidRecordInfo();
        if (IsRanked && Mine.deadround == round) ReportPlace();
        foreach (var field in deadfieldlist.Concat(fieldlist))
        {
            if (field.rivalchessplayer.Exists()) field.rivalchessplayer.Destroyself();
            field.rivalchessplayer = null;
        }
        foreach (var field in fieldlist) field.RefreshHpShow();
        Hud.ShowFightsOver();

        bool playerTookPart = Mine.deadround < 1 || Mine.deadround == round;
        if (!playerTookPart || battletype is BattleType.BattleChallenge or BattleType.BOSSCHALLENGE or BattleType.GUIDE00) RoundOver();
        else if (fieldlist.Count > 1) Hud.ShowRoundStatistics(RoundOver);
        else if (fieldlist.Count == 0 || battletype == BattleType.BattleTrain) FinishMatch();
        else FinishInLastDuel();
    }
}
