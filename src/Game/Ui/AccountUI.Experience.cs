namespace Lampshore.Game;

// The level and the experience bar.
public sealed partial class AccountUI
{
    const float Full = 100;

    /// <summary>Where the bar stops until the need is met, so that nearly full does not look full.</summary>
    const float NearlyFull = 97;

    Standing standing, lastStanding;

    /// <summary>The level has risen, and the bar has not counted up to it yet.</summary>
    public bool isup => standing.Level != lastStanding.Level;

    public static float GetExperienceProgressValueFloat(float numerator, float denominator) =>
        numerator == denominator || denominator <= 0 ? Full : numerator * NearlyFull / denominator;

    public static int GetExperienceProgressValueInt(float numerator, float denominator) =>
        (int)MathF.Ceiling(GetExperienceProgressValueFloat(numerator, denominator));

    void Show(Standing shown)
    {
        SetText("Level", $"{shown.Level}");
        SetText("n52.t", $"{(int)shown.Experience}/{shown.Need}");
        gcom.Find<UiProgressBar>("n52")?.Value = GetExperienceProgressValueInt(shown.Experience, shown.Need);
    }

    /// <summary>Over a new level the bar fills, empties and goes on, at one pace and in the same time as without.</summary>
    void CountUpExperience()
    {
        var now = Standing.Of(Account);
        if (now == standing && Tween.IsTweening(gcom, ExpTag)) return;
        if (now != standing)
        {
            lastStanding = standing;
            standing = now;
        }

        Tween.KillAll(gcom, ExpTag, complete: true);
        var from = lastStanding;
        var to = standing;
        bool rose = isup;
        lastStanding = to;
        if (!rose)
        {
            CountExperience(from, to.Experience, CountSeconds);
            return;
        }

        float missing = Math.Max(1, from.Need - from.Experience);
        float firstLeg = CountSeconds * missing / (missing + to.Experience);
        CountExperience(from, from.Need, firstLeg).OnComplete(() =>
        {
            gcom.FindTransition("levelup")?.Play();
            CountExperience(to with { Experience = 0 }, to.Experience, CountSeconds - firstLeg)
                .OnComplete(() => LvUpPanel.ShowIfDue(then: null));
        });
    }

    Tween CountExperience(Standing start, float to, float seconds) =>
        Count(ExpTag, seconds, share => Show(start with { Experience = share < 1 ? float.Lerp(start.Experience, to, share) : to }));

    readonly record struct Standing(int Level, float Experience)
    {
        public int Need => (int)GameManager.localdata.UpNeedExp(Level);

        public static Standing Of(Account account) => new(account.accountlv, (float)account.Experience());
    }
}
