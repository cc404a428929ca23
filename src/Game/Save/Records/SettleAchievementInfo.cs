namespace Lampshore.Game;

/// <summary>What the current ranked match has earned, kept until the rank score has been settled.</summary>
public sealed partial class SettleAchievementInfo
{
    public List<BattleAchievementType> Achievement = [];
    public int round = 1;

    /// <summary>The match was played to its end.</summary>
    public bool isend;

    /// <summary>A match that has just begun counts as left midway, until its end says otherwise.</summary>
    public SettleAchievementInfo() => List(midQuit: true, earned: []);

    /// <summary>The match is over.</summary>
    public void RefreshAchievement(bool midQuit, IEnumerable<BattleAchievementType> earned)
    {
        isend = true;
        List(midQuit, earned);
    }

    public void RefreshOther() => round = SaveData.Hooks.RankedMatch?.Round ?? round;

    void List(bool midQuit, IEnumerable<BattleAchievementType> earned)
    {
        Achievement.Clear();
        if (midQuit) Achievement.Add(BattleAchievementType.MidClose);
        if (GameManager.savedata.IsVip()) Achievement.Add(BattleAchievementType.Member);
        Achievement.AddRange(earned);
    }
}
