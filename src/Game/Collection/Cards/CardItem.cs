using Lampshore.Engine.Figures;

namespace Lampshore.Game;

/// <summary>A hero's card on a "Lib/HeroCard": picture, name, cost, level and the bar of copies. It never writes to the save.</summary>
public sealed class CardItem : GPanelBase
{
    const float FullBar = 100, StartedBar = 10, BarRun = 80, FigureScale = 100;

    public Action? onclick, onchoose;

    /// <summary>Its place in its owner's list.</summary>
    public int Index;

    /// <summary>The hero shown.</summary>
    public int id { get; private set; }

    public bool havecard { get; private set; }
    public TVBtnG tvbtnG { get; private set; }
    public UiProgressBar Bar { get; private set; }

    public static CardItem On(UiComponent component)
    {
        var card = new CardItem();
        card.Init(component);
        return card;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        tvbtnG = UIManager.AddTvBtnG(gcom);
        Bar = gcom.Progress("n4");
        gcom.SetClick(onClick);
        tvbtnG.Preview(onChoose);
    }

    public void onClick() => Guard.Run(onclick);

    public void onChoose() => Guard.Run(onchoose);

    /// <param name="noshow">Never show that it can level up.</param>
    /// <param name="level">From 1, the level to show. Below 0, a hero whom the adventure has not yet unlocked shows as locked.</param>
    /// <param name="showlight">The hero stands in a light, and moves.</param>
    /// <param name="cardsave">The card to show in place of the player's present one.</param>
    public void Refush(HeroInfo info, bool noshow = false, bool showHavent = true, int level = -1, bool showProgress = true,
        bool showlight = false, HeroSave? cardsave = null)
    {
        ShowHero(info, showlight);
        var card = cardsave ?? Save.GetCardSave(info.id);
        havecard = card?.IsHaveHero() ?? false;
        GetController("c6").Page = card == null || havecard ? "owned" : "missing";
        gcom.Text("lv").Text = $"{(card == null ? 1 : level >= 1 ? level : card.Level)}";
        if (!havecard || !showProgress) GetController("redPoint").IsOn = false;
        if (card == null) return;

        GetController("c7").IsOn = havecard && WearsTreasure(info);
        if (!havecard && showHavent) GetController("c12").IsOn = true;
        GetController("c11").IsOn = card.IsAtTopLevel;
        if (card.IsAtTopLevel) ShowFullBar();
        else ShowCopies(card.Count, card.CopiesNeeded);
        if (havecard && showProgress) GetController("c1").IsOn = !noshow && card.HasCopiesForNextLevel;
        if (level < 0 && IsLocked(info)) GetController("c6").Page = "locked";
    }

    /// <summary>A single copy already shows, and the bar is visibly short of full until the need is met.</summary>
    public void ShowCopies(int count, int need)
    {
        Bar.Value = count >= need ? FullBar : count < 1 ? 0 : (int)(StartedBar + BarRun * count / need);
        Bar.Text("t").Text = $"{count}";
        Bar.Text("count").Text = $"/{need}";
    }

    /// <summary>Marks the hero if that deck holds it; without a number, the deck in use.</summary>
    public void RefreshHasUpState(int cardGroupId = -1) => GetController("hasUp").IsOn =
        id >= 1 && Save.CardPageIndex(cardGroupId < 0 ? Save.account.DeckId : cardGroupId).Exists(slot => slot.ID == id);

    public void PlayCardVoice(bool stopcurrent) =>
        Audio.PlaySound("hero/" + Data.herolist.Known(id).sound, stopcurrent);

    /// <summary>A hero who stands in the light celebrates.</summary>
    public void Cheer()
    {
        if (gcom.Graph("n21").Figure is not { Speed: > 0 } figure) return;
        figure.Play("victory");
        figure.Queue("idle", loop: true);
    }

    public static bool WearsTreasure(HeroInfo hero) =>
        Data.GetPersonalEquipById(hero.personal)?.GetSave() is { level: >= 1, isuse: >= 1 };

    /// <summary>The stage that unlocks the hero has not been cleared.</summary>
    public static bool IsLocked(HeroInfo hero) => hero.ChallengeUnLock != 0 && !LocalData.IsStageCleared(hero.ChallengeUnLock);

    /// <summary>The figure itself takes the picture's place in the light, and, standing still, for a hero who has no picture.</summary>
    void ShowHero(HeroInfo info, bool showlight)
    {
        id = info.id;
        gcom.Title = info.name;
        gcom.Text("cost").Text = $"{info.cost}";
        SetControllerState("c5", (int)info.quality - 1);
        SetControllerState("c2", (int)info.vocation - 1);

        string picture = info.GetHeadIconUrl();
        var figure = !showlight && UiPackages.Exists(picture) ? null
            : info is MonsterInfo ? GameManager.InitMonster(info.id)
            : GameManager.InitHero(info.id);
        figure?.Clock = FigureClock.Real;
        figure?.Speed = showlight ? 1 : 0;
        gcom.Graph("n21").Host(figure?.Owner, FigureScale);
        gcom.Loader("icon.icon2").Source = figure == null ? picture : "";
        gcom.Component("icon").Controller("showlight").IsOn = showlight;
    }

    void ShowFullBar()
    {
        Bar.Value = FullBar;
        Bar.Text("t").Text = Bar.Text("count").Text = "";
    }
}
