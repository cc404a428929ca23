/*
 * Answers the battle's requests for stories, lessons and results by passing each to its panel or
 * guide. Where a callback comes along, the battle goes on through it, at once if there is nothing
 * to show.
 */
namespace Lampshore.Game;

// What the adventure says during a battle and shows after it.
public sealed partial class LiveBattleScreen
{
    public override void StartTalk(List<BaseDialogInfo> lines, Action done) => DialogPanel.GetInstance().StartTalk(lines, done);

    public override void TellRoundStory(int stage, int round, Action next)
    {
        var lines = Data.GetChallengeDialogInfoByDialogStepAndExtra(DialogStep.Round, stage, round);
        StartTalk(lines, () =>
        {
            // Without lines StartTalk calls this straight away; no story was told, so the time
            // stays untouched.
            if (lines.Count > 0) storyEndedAt = Time.Real;
            next();
        });
    }

    public override void ShowHpLesson(ChessPlayer commander, Action done)
    {
        if (Lessons.Health.IsOver) done();
        else ChallengeHpGuide.GetInstance().Open(commander.status?.gcom, done);
    }

    public override void ShowLessonsAfterRound(bool stageOver)
    {
        Guide03Extra.Resume();
        // This guide and GuideAutoTeam are resumed only while the stage has more rounds to come.
        if (!stageOver) Guide02Extra.Resume();
        Guide03.Resume();
        Guide03Extra1.Resume();
        if (!stageOver) GuideAutoTeam.Resume();
    }

    public override void OpenRoundOver(int hp, int coin, int income, bool isWin) =>
        RoundOverPanel.GetInstance().Open(hp, coin, income, isWin);

    public override void OpenBattleLose() => BattleLosePanel.GetInstance().Show(true);

    public override void OfferNewComerGift(Action? offered) => MainMenu.StartNewComerGift(offered, MainMenu.RandomGift);
}
