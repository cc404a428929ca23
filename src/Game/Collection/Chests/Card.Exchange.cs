using static Lampshore.Game.Luck;

namespace Lampshore.Game;

// A card of the King chest may be given back for another.
public sealed partial class Card
{
    public UiComponent ChangeButton => gcom.Button("n39");

    public bool IsOfHero => re.type is RewardType.Card or RewardType.Hero;

    /// <summary>Shows or hides the exchange button; a currency never has one.</summary>
    public void RefreshButton(bool shown) => gcom.Controller("Change").IsOn = shown && IsOfHero;

    /// <summary>The card vanishes.</summary>
    public void Exchange(Action onComplete) => gcom.Transition("display").Play(onComplete);

    /// <summary>Takes its grant back and grants a new draw, in one transaction. Its face stays as it is.</summary>
    /// <param name="shown">The rewards of the whole chest, whose heroes do not come again.</param>
    public void RegainCard(List<Reward> shown) => Save.Atomically(() =>
    {
        if (process.Find(step => step.actiontype == RewardActionType.Card)?.herosave is { } before)
        {
            Save.CardLevelToLevel(before.ID, before.Level);
            Save.SaveCardCountToCount(before.ID, before.Count);
        }
        re = DrawAgain(shown);
        process = GameManager.ToGetReward([re], GetProcess: true, checktask: false); // the chest counts the heroes that stay
    });

    Reward DrawAgain(List<Reward> shown)
    {
        var odds = Data.GetBoxInfo((int)BoxType.KingBox);
        var step = Data.GetKingBoxInfo(ChestDraw.Opened(BoxType.KingBox));
        bool isWhole = re.type == RewardType.Hero || Happens(step.cardtohero, Percent);
        var quality = !isWhole ? RollQuality(odds) : Happens(step.toheroorange, Percent) ? Quality.Orange : Quality.Purple;
        var hero = PickAnother(quality, isWhole ? Happens(NewWholeInChest, PerMille) : WantsNew(odds, quality), shown);
        return new(isWhole ? RewardType.Hero : RewardType.Card, hero.id, odds.Card[quality]) { quality = quality };
    }
}
