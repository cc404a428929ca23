/*
 * Expands each plan into one entry per day and stores the list as JSON in Rewards. Rewards checks
 * the written lists before Days splits them into numbers.
 */
using System.Text.Json;

namespace Lampshore.ContentCompiler.Data;

/// <summary>Writes the days of each sign-in plan as the JSON that the game reads.</summary>
sealed class SignInPlans : Rule
{
    public override string[] Makes => ["SignInInfo"];

    public override void Apply(Tables tables)
    {
        foreach (var plan in tables["SignInInfo"]) plan.Set("Rewards", JsonSerializer.Serialize(Days(plan, tables)));
    }

    static List<object> Days(TableRow plan, Tables tables)
    {
        string[] everyday = Rewards(plan, "everyday", tables), prizes = Rewards(plan, "prizes", tables);
        int[] goodDays = plan.Ints("goodDays");
        List<object> days = [];
        // Each kind of day has its own counter and starts its list over at the end. With everyday
        // rewards A, B and good day 3, the days give A, B, prize, A.
        for (int day = 1, ordinary = 0, good = 0; day <= plan.Int("days"); day++)
        {
            bool isGood = goodDays.Contains(day);
            string reward = isGood ? prizes[good++ % prizes.Length] : everyday[ordinary++ % everyday.Length];
            int[] parts = [.. reward.Split(',').Select(int.Parse)];
            // The property names become the JSON keys, so renaming one changes what the game
            // reads.
            days.Add(new { position = day, rewardType = parts[0], rewardId = parts[1], rewardCount = parts[2], isGood = isGood ? 1 : 0 });
        }
        return days;
    }

    /// <summary>
    /// A null from Fault means that the column fits the rewards form; otherwise its text goes into
    /// the error.
    /// </summary>
    static string[] Rewards(TableRow plan, string column, Tables tables)
    {
        string[] rewards = plan.Items(column);
        return tables.Schema.ParseForm("rewards", plan.Place).Fault(string.Join('/', rewards), tables) is { } fault
            ? throw plan.Error($"{column}: {fault}")
            : rewards;
    }
}
