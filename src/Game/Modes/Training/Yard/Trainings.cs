using System.Globalization;

namespace Lampshore.Game;

/// <summary>The rules of the training slots, without screens.</summary>
public static partial class Trainings
{
    public const int Slots = 3, FreeSlot = 1;

    const int FirstPrice = 100, SecondPrice = 200;
    const float SecondsPerMinute = 60, LastThird = 1f / 3;

    /// <summary>Diamonds for the next slot that is not free.</summary>
    public static int UnlockPrice() => Save.trainHeroSave.Exists(slot => slot.id != FreeSlot) ? SecondPrice : FirstPrice;

    public static float Seconds(this TrainSave training) =>
        float.TryParse(training.needtime, CultureInfo.InvariantCulture, out float minutes) ? minutes * SecondsPerMinute : 0;

    /// <summary>A training that began in the future, by a clock that has been set back, starts anew.</summary>
    public static TimeSpan TimeLeft(this TrainSave training)
    {
        var now = TimeUtil.GetNowTime();
        if (TimeUtil.TryParse(training.traintime, out var begin) && begin <= now) return begin.AddSeconds(training.Seconds()) - now;
        Save.UpdateTrainTime(training.id);
        return TimeSpan.FromSeconds(training.Seconds());
    }

    public static bool IsOver(this TrainSave training) => training.heroid > 0 && training.TimeLeft() <= TimeSpan.Zero;

    /// <summary>Whole percent, so that a bar is not drawn anew in every frame.</summary>
    public static int Progress(this TrainSave training, TimeSpan left) => (int)(100 * (1 - left.TotalSeconds / training.Seconds()));

    /// <summary>Crystals for finishing at once. The price falls with the time, and by half as the last third begins.</summary>
    public static int QuickPrice(this TrainSave training, TimeSpan left)
    {
        float share = (float)left.TotalSeconds / training.Seconds();
        float part = share >= LastThird ? share - LastThird + .5f : share / (1 - LastThird) * .5f;
        return (int)MathF.Ceiling(training.speedcost * part);
    }

    public static List<Reward> Yield(this TrainSave training) => [new(RewardType.Card, training.heroid, training.rewardcount)];

    /// <summary>Frees the slot and grants its copies in one transaction, and shows them.</summary>
    public static void Collect(TrainSave training, bool isGuide = false) =>
        RewardPubPanel.Claim(training.Yield(), _ => Save.SetTrainOver(training.id), isGuide: isGuide);

    /// <summary>The heroes who are free to train and can gain by it.</summary>
    public static IEnumerable<HeroSave> Candidates() => Save.cardsaves.Where(card =>
        card.IsHaveHero() && !Save.IsOnTrain(card.ID) && !(card.GetInfo().quality == Quality.Orange && card.IsCanFullLv()));
}
