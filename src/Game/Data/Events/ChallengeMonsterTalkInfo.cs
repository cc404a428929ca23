namespace Lampshore.Game;

/// <summary>Something that enemies say on the round map.</summary>
public sealed class ChallengeMonsterTalkInfo(DesignRow row)
{
    public readonly int id = row.Int("Id");
    public readonly string content = row.Text("Content");

    /// <summary>Who may say it; the id 0 stands for anybody.</summary>
    public readonly List<HeroMonster> heroMonsterList = row.Optional("HeroMonsters").List(',', item =>
    {
        var parts = item.Split('-');
        return new HeroMonster(parts[0].Int(), parts is [_, { Text: "1" }, ..]);
    });
}
