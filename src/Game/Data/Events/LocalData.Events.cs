namespace Lampshore.Game;

public sealed partial class LocalData
{
    public readonly DesignTable<TouchEvent> touchevents = new(happening => happening.id);
    public readonly DesignTable<Question> questions = new(question => question.id);
    public readonly DesignTable<ChallengeDialogInfo> challengeDialogInfoList = new(line => line.id);
    public readonly DesignTable<ChallengeMonsterTalkInfo> challengeMonsterTalkInfoList = new();

    void ReadEvents(DesignReader db)
    {
        touchevents.Fill(db.Read("ChallengeEvents", row => new TouchEvent(row)));
        questions.Fill(db.Read("ChallengeQuestion", row => new Question(row)));
        challengeDialogInfoList.Fill(db.Read("ChallengeDialog", row => new ChallengeDialogInfo(row)));
        challengeMonsterTalkInfoList.Fill(db.Read("ChallengeMonsterTalkInfo", row => new ChallengeMonsterTalkInfo(row)));
    }

    public TouchEvent? GetTouchEventByID(int id) => touchevents.ById(id);

    /// <summary>The lines of one moment of a stage; none any more once the stage has earned a star.</summary>
    /// <param name="extra">The stage, then whatever else tells the moment.</param>
    public List<BaseDialogInfo> GetChallengeDialogInfoByDialogStepAndExtra(DialogStep dialogStep, params IReadOnlyList<int> extra) =>
        extra.Count == 0 || Save.GetNewLevelSave(extra[0])?.star >= 1
            ? []
            : [.. challengeDialogInfoList.Where(line => line.dialogStep == dialogStep && line.dialogStepExtra.SequenceEqual(extra))];

    /// <summary>A unit's own lines, or else those that anybody may say.</summary>
    public List<ChallengeMonsterTalkInfo> GetChallengeMonsterTalkInfo(int id, bool isHero)
    {
        var own = challengeMonsterTalkInfoList.FindAll(talk => talk.heroMonsterList.Contains(new(id, isHero)));
        return own.Count > 0 ? own : challengeMonsterTalkInfoList.FindAll(talk => talk.heroMonsterList.Exists(unit => unit.id == 0));
    }
}
