/*
 * Checks the SendMission table in two steps: first the mission that the lesson sends, then the
 * others, grouped by pool and grade so that each pool can fill its places. The lesson's mission
 * does not count towards its pool.
 */
namespace Lampshore.ContentCompiler.Data;

/// <summary>The dispatch board can be filled from every pool.</summary>
sealed class MissionCheck : Check
{
    const int LessonMission = 1, LessonSeconds = 10, Pools = 6, SpecialPools = 800, PlacesOfAGrade = 2;

    /// <summary>The board's places go two by two: green, blue, and purple or orange.</summary>
    const int Grades = 3;

    public override void Run(Tables tables)
    {
        var missions = tables["SendMission"];
        tables.Expect(missions.Find(LessonMission) != null, missions, $"the lesson sends mission {LessonMission}");
        if (missions.Find(LessonMission) is { } errand)
        {
            bool comesFirst = errand.Int("MissionQuality") == missions.Max(mission => mission.Int("MissionQuality"));
            tables.Expect(comesFirst, errand, "the lesson sends the board's first mission, so its own needs the highest quality");
            tables.Expect(errand.Int("NeedTime") <= LessonSeconds, errand, "the lesson holds the keys until this mission is over");
        }

        // Qualities from 3 up share grade 3: a mission of quality 4 in pool 2 lands under (2, 3).
        var drawn = missions.Where(mission => mission.Int("ID") != LessonMission)
            .ToLookup(mission => (mission.Int("Difficulty"), Math.Min(Grades, mission.Int("MissionQuality"))));
        // The pools are 1 to 6 and 801 to 806. A lookup gives an empty sequence for an unknown
        // key, so an absent pool counts as 0.
        foreach (int pool in Enumerable.Range(1, Pools).Concat(Enumerable.Range(SpecialPools + 1, Pools)))
        {
            for (int grade = 1; grade <= Grades; grade++)
                tables.Expect(drawn[(pool, grade)].Count() >= PlacesOfAGrade, missions, $"pool {pool} lacks missions of quality {grade}");
        }
    }
}
