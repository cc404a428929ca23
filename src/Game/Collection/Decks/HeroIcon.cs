using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>A hero's head on a "Lib/HeroIcon": a slot of the deck editor, or any hero by its id.</summary>
public sealed partial class HeroIcon : GPanelBase
{
    const int TowerStars = 3;

    /// <summary>Its slot in the deck, or its place in its owner's list.</summary>
    public int Index;

    /// <summary>What the heroes of this slot cost.</summary>
    public int cost;

    public bool canEdit = true;
    public Action? onclick, onchoose, onchoosefalse;

    /// <summary>What lies in a slot of a deck.</summary>
    [AllowNull] public CardInfoVo cardInfoVo { get; private set; }

    /// <summary>The card that <see cref="Refresh"/> has looked up.</summary>
    public HeroSave? herosave { get; private set; }

    public UiGraph graph { get; private set; }
    public TVBtnG tvbtnG { get; private set; }

    /// <summary>Picture, quality and vocation on a head that needs no object of its own. No hero leaves an empty slot.</summary>
    public static void ShowHead(UiComponent head, HeroInfo? hero)
    {
        head.Icon = hero == null ? "" : "ui://Lib/" + hero.icon;
        head.Title = hero?.name ?? "";
        head.Controller("type").Index = (int)(hero?.quality ?? 0);
        head.Controller("c6").Index = (int)(hero?.vocation ?? 0);
        head.Controller("c7").IsOn = hero == null && !SummonGuide.IsRunning;
    }

    /// <summary>Adds what counts in the tower, where all fight with three stars: the cost, and the percent of health left.</summary>
    public static void ShowInTower(UiComponent head, HeroInfo hero, float health)
    {
        head.Controller("c1").IsOn = true;
        head.Controller("c6").Index = 0;
        head.Controller("star").Index = health > 0 ? TowerStars : 0;
        head.Controller("free").IsOn = hero.cost == 0;
        head.Text("sp").Text = $"{hero.cost}";
        head.Progress("hp").Value = health;
        head.Loader("icon").Grayed = health <= 0;
    }

    public static bool ShowsTreasure(HeroInfo? hero, int level, int worn) => hero?.quality >= Quality.Purple && level >= 1 && worn >= 1;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        graph = gcom.Graph("effect");
        tvbtnG = UIManager.AddTvBtnG(gcom);
        tvbtnG.Preview(OnChoose);
        tvbtnG.tvchoosefalse = OnChooseFalse;
        gcom.SetClick(OnClick);
    }

    public void OnClick() => Guard.Run(onclick);

    public void OnChoose() => Guard.Run(onchoose);

    public void OnChooseFalse() => Guard.Run(onchoosefalse);

    /// <param name="save">A hero of whom the player has no card, such as 0, leaves the place empty.</param>
    public void Refresh(int id, bool showvocation = false, bool save = true, bool showname = false)
    {
        if (save) herosave = id == 0 ? null : Save.GetCardSave(id);
        var hero = save && herosave == null ? null : Data.GetHeroInfo(id);
        ShowHead(gcom, hero);
        GetController("c1").IsOn = false;
        if (!showvocation) SetControllerState("c6", 0);
        if (showname && hero != null) ShowName(hero.name);
    }

    public void ShowName(string text)
    {
        GetController("c4").IsOn = true;
        gcom.Title = text;
    }

    public void SetToBig(float width, float height) => gcom.Size = new(width, height);

    /// <param name="needeffect">The hero has just arrived.</param>
    public void Refush(CardInfoVo cardInfoVo, bool canEdit = true, bool needeffect = false)
    {
        this.cardInfoVo = cardInfoVo;
        this.canEdit = canEdit;
        var hero = cardInfoVo.heroInfo;
        ShowHead(gcom, hero);
        gcom.Text("lv").Text = $"lv{cardInfoVo.level}";
        GetController("c4").IsOn = hero != null;
        GetController("c5").IsOn = hero != null;
        GetController("c10").IsOn = ShowsTreasure(hero, cardInfoVo.personallv, cardInfoVo.personaluse);
        DisposeEffect();
        if (needeffect) PlayStars();
    }

    /// <summary>What a click does on a slot of the deck editor.</summary>
    public void CardGroupOnclik()
    {
        if (!canEdit) return;
        CardChoosePanel.GetInstance().Open(this, cost);
        CardGroupPanel.Existing.EnterCardChoose(this);
    }

    /// <summary>Takes the slot's hero out of the deck.</summary>
    public void Unload()
    {
        Save.UpdateCardGroupInfo(0, cardInfoVo.page, Index);
        CardGroupPanel.Existing.UpdateList();
        CardGroupPanel.RefreshDeckViews();
    }

    public void PlayStars()
    {
        if (cardInfoVo.heroInfo is { } hero)
            graph.Sparkle($"StarExplosion{(int)hero.quality}", 100);
    }

    public void DisposeEffect() => graph.Host(null);
}
