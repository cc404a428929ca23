/*
 * Answers the game's callbacks late and fidgets during fights. Overrides that receive a callback
 * pass it through Within, which runs it after a random delay, and Step calls Fidget now and then
 * once the base has run its frame. Both draw from whims, a generator apart from Rng, so their
 * choices repeat with the seed without using up the match's own draws.
 */
using System.Numerics;
using Lampshore.Game;

namespace Lampshore.Tools;

/// <summary>
/// Plays like somebody at a real screen, who keeps looking at other fields and changing the speed, and whose dialogs and animations
/// take their time before they call back.
/// </summary>
public sealed class RestlessSimulator(HeadlessHost host) : MatchSimulator(host)
{
    const int FramesPerWhim = 60;
    const float AnimationSeconds = 1, DialogSeconds = 4, DraftSeconds = 50;

    Random whims = new(0);

    static BattleManager Match => BattleManager.GetInstance();

    public override void Start(int seed, Action start)
    {
        // Seeded before the base starts the battle, since starting it may already open a dialog
        // that draws a delay.
        whims = new(seed);
        base.Start(seed, start);
    }

    public override void Step()
    {
        base.Step();
        // About one frame in 60 of a fight; outside fights no whim is drawn here.
        if (Match.battleprogress == BattleProgress.FIGHTING && whims.Next(FramesPerWhim) == 0) Fidget();
    }

    /// <summary>
    /// The base drafts only when the delay is over, so the round at that moment decides which cards
    /// are offered.
    /// </summary>
    public override void DraftMagicCards(Action<MagicCard?> over) => Within(DraftSeconds, () => base.DraftMagicCards(over));

    public override void ShowMagicCard(MagicCard card, MagicCardSelectType type, Action closed) => Within(DialogSeconds, closed);

    public override void ShowSpentMagicCards(List<EquipInfoVo> cards, MagicCardSelectType type, Action done) => Within(DialogSeconds, done);

    public override void ShowBlockingCard(MagicCard card, ChessPlayer holder, Action done) => Within(DialogSeconds, done);

    public override void ShowRescue(EquipInfoVo card, bool spent, ChessPlayer commander, Action done) => Within(DialogSeconds, done);

    public override void ShowRoundStatistics(Action closed) => Within(DialogSeconds, closed);

    public override void ShowVictory(Action over) => Within(DialogSeconds, over);

    public override void StartTalk(List<BaseDialogInfo> lines, Action done) => Within(DialogSeconds, done);

    public override void PlayChangeFieldTrans(Action change) => Within(AnimationSeconds, change);

    public override void InitChessDamage(int damage, Vector3 position, BattleField field, Action done) => Within(AnimationSeconds, done);

    /// <summary>
    /// NextSingle stays below 1, so seconds is an upper limit: a dialog takes from 0 to just under
    /// 4.
    /// </summary>
    void Within(float seconds, Action answer) => Match.mono.RunDelayedReal(seconds * whims.NextSingle(), answer);

    void Fidget()
    {
        // An index past the last field finds none and changes the speed instead. With 8 players
        // that is 1 draw in 9 while 8 fields are listed, and 4 in 9 when 5 are.
        var field = Match.fieldlist.ElementAtOrDefault(whims.Next(Match.playercount + 1));
        if (field == null) Match.ChangeSpeed();
        else if (field != BattleField.current) field.ChangeTo(false);
    }
}
