/*
 * Draws the first page of the hero's screen and remembers what it last drew. Refresh calls
 * ShowForm when the hero has a new form and RefreshHeroInfo each time; the second compares the
 * level, the values and the rating with the remembered ones and rolls the changes if asked to.
 * ShowForm has to run first, since it creates the figure that later plays the level-up. The bonus
 * preview for equipment is measured against the same remembered values.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lampshore.Engine.Figures;

namespace Lampshore.Game;

// The first page: the hero, its level and its numbers.
public sealed partial class CardDetailPanel
{
    const float RollSeconds = 1, RatingSeconds = 1.5f;

    /// <summary>The pages of "c1".</summary>
    enum LevelState { Top, Ready, CoinsShort, CopiesShort, NotOwned }

    /// <summary>The values as last shown.</summary>
    readonly Dictionary<ReturnType, int> numbers = [];

    /// <summary>
    /// A rating of 0 means that none has been shown yet.
    /// </summary>
    int rating, shownLevel;
    [AllowNull] Figure figure;

    public ControlUITVG attributeControl => TableOf(AttributePage);
    public UiComponent levelUpButton => gcom.Button("n186");
    public TVBtnG levelUpTvBtnG => UIManager.AddTvBtnG(levelUpButton);

    public void RefreshBtnState()
    {
        // The first match wins, so a card short of both copies and coins reports the copies. The
        // price is that of a single level.
        var state = !HasHero() ? LevelState.NotOwned
            : cardsave.IsAtTopLevel ? LevelState.Top
            : !cardsave.HasCopiesForNextLevel ? LevelState.CopiesShort
            : Save.account.coin < LevelPrice.Of(cardsave, 1).Coins ? LevelState.CoinsShort
            : LevelState.Ready;
        SetControllerState("c1", (int)state);
        GameManager.SetRedPointState(levelUpButton, state == LevelState.Ready);
        // Looks at the copies alone, so the effect stays on while only coins are missing, when the
        // red point is off.
        GetController("upEffect").IsOn = cardsave.HasCopiesForNextLevel;
    }

    /// <summary>Flies the experience of the levels just bought from that point of the screen to the account bar.</summary>
    public void ShowAddExp(bool canUp, int exp, Vector2 from)
    {
        _ = new RewardEffectPanel([new(RewardType.Exp, 0, exp)], [from]);
        // The lesson goes on only when canUp is false, and only while its chain is before the
        // collection step.
        if (!canUp && Lessons.Chain.Step < SummonGuide.CollectionStep) SummonGuide.Resume();
    }

    /// <summary>Shows what a value would be with that bonus; none hides it.</summary>
    public void RefreshAttributeStringShow(AttributeAdd? attributeAdd)
    {
        foreach (var (type, name) in HeroShow.Values)
        {
            var line = gcom.Component(HeroShow.ChildName("", name));
            int? after = attributeAdd == null ? null : GameManager.ReturnHeroAttribute(type, cardsave.Level, heroInfo, attributeAdd);
            // Measured against the value last shown; a bonus that leaves it equal or lowers it
            // stays hidden.
            line.Controller("addValue").IsOn = HasHero() && after > numbers[type];
            line.Text("afterAddValue").Text = $"{after}";
        }
    }

    public void RefreshRatingShow(float duration)
    {
        int start = rating;
        rating = GameManager.GetRating(heroInfo, ValueLevel, star: 1, attack1Duration: 0);
        if (rating == start) return;
        // Skipped on the first showing, when the rating merely goes from 0 to its value and no
        // deck has changed.
        if (start != 0) RefreshDecks();
        var arrow = gcom.Child("upArrow");
        arrow.Visible = true;
        GameManager.RefreshRatingText(gcom.Text("ratingText"), rating, duration, "rating", start, () => arrow.Visible = false);
    }

    /// <summary>A hero that the player lacks is shown as it would come.</summary>
    int ValueLevel => Math.Max(cardsave.Level, 1);

    void BindAttributes()
    {
        Bind("n186", LevelUpEvent);
        shownLevel = cardsave.Level;
    }

    void LevelUpEvent()
    {
        // Coins are not checked here: with enough copies the level-up panel opens even if the
        // button's state is CoinsShort.
        if (cardsave.HasCopiesForNextLevel) CardLevelUpPanel.GetInstance().Open(cardsave);
        else CardGainWayPanel.GetInstance().Show(true);
    }

    /// <summary>All that changes only when the hero advances.</summary>
    void ShowForm()
    {
        shownForm = heroInfo;
        figure = gcom.Graph("heroStar").Stand(heroInfo);
        gcom.Text("NameText").SetVar("name", heroInfo.name);
        gcom.Text("costValue").Text = $"{heroInfo.cost}";
        gcom.Text("qualified.text").Text = heroInfo.vocation.Description();
        gcom.Text("des").Text = heroInfo.des;
        gcom.Text("attRange.value").Text = $"{heroInfo.attrange}";
        // Attacks per second, so the figure must already stand: a pause of 0.7 and an attack1 of
        // 0.3 seconds give 1 / 1.0, shown as 1.00.
        gcom.Text("attCD.value").Text = $"{1 / (heroInfo.attackcd + figure.Duration("attack1")):0.00}";
        SetControllerState("vocation", (int)heroInfo.vocation - 1);
        SetControllerState("quality", (int)heroInfo.quality - 1);
        new AttributeRadarMap(gcom.Component("AttributeRadarMap")).SetAttribute(heroInfo.propertylist);
        RefreshUpInfo();
        ShowStarFigures();
    }

    void RefreshHeroInfo(bool ani)
    {
        gcom.Text("level").Text = $"{cardsave.Level}";
        RewardItem.On(gcom.Component("piece"), new(RewardType.Card, heroInfo.id, cardsave.Count), RewardForm.Picture)
            .SetControllerState("quality", (int)heroInfo.quality);
        var bar = gcom.Progress("heroProgress");
        // Surplus copies are capped: with a Max of 100, 5 of 20 copies fill 25, and 30 of 20 would
        // give 150 but stay at 100. At the top level the bar is full and CopiesNeeded is not read.
        bar.Value = cardsave.IsAtTopLevel ? bar.Max : Math.Min(bar.Max, bar.Max * cardsave.Count / cardsave.CopiesNeeded);
        bar.Text("t").Text = cardsave.IsAtTopLevel ? "MAX" : $"{cardsave.Count}";
        bar.Text("count").Text = cardsave.IsAtTopLevel ? "" : $"/{cardsave.CopiesNeeded}";
        RefreshBtnState();
        foreach (var (type, name) in HeroShow.Values) ShowValue(type, gcom.Component(HeroShow.ChildName("", name)), ani);
        RefreshRatingShow(ani ? RatingSeconds : 0);
        // Compared before shownLevel is updated below; otherwise the figure would never react to a
        // new level.
        if (ani && cardsave.Level > shownLevel) figure.Perform("attack1");
        shownLevel = cardsave.Level;
    }

    /// <summary>The screen below may show a deck with this hero, whose rating is part of the deck's.</summary>
    void RefreshDecks()
    {
        CardMenuPanel.Current?.RefreshCardMneu();
        CardGroupPanel.Current?.RefreshCardShow(cardsave.ID);
    }

    void ShowValue(ReturnType type, UiComponent line, bool ani)
    {
        int old = numbers.GetValueOrDefault(type), now = GameManager.ReturnHeroAttribute(type, ValueLevel, heroInfo);
        // An unchanged value returns early, which lets a roll that is still under way finish.
        if (now == old) return;
        numbers[type] = now;
        var text = line.Text("value");
        var arrow = line.Controller("ShowArrow");
        // An older roll would go on writing its own numbers over the new one.
        Tween.KillAll(text);
        // Only a rise rolls: 120 to 150 counts up under the arrow, 150 to 120 is written at once.
        arrow.IsOn = ani && now > old;
        if (arrow.IsOn) text.TweenNumber(old, now, RollSeconds, value => text.Text = $"{(int)value}").OnComplete(() => arrow.IsOn = false);
        else text.Text = $"{now}";
    }
}
