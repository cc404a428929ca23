/*
 * Runs one cell of the bench. SetHero moves the hero's own scene object from the field into a
 * wrapper that the cell draws, and ties its status bar to the cell through Seat; Clear undoes
 * both. While a hero is here, placeOnField keeps the local position it goes back to. Clicks and TV
 * focus are passed on to the battle field with the cell's id.
 */
using System.Numerics;

namespace Lampshore.Game;

/// <summary>A place on the bench. It borrows its hero from the field and shows it alive.</summary>
public sealed class ReadyHeroGrid(int id) : GPanelBase
{
    /// <summary>From here on the places are for members, in ranked matches.</summary>
    const int FirstMemberCell = 7;

    const float Zoom = 138, ChestHeight = 56, BurstSeconds = 2;

    /// <summary>From 1.</summary>
    public readonly int id = id;

    public Hero? hero;
    public bool unlock = true;

    readonly SceneObject wrapper = new("bench");
    UiGraph herograph;
    HeroStatusUI? bar;
    Vector3 placeOnField;

    /// <summary>The middle of its hero, in the screen's pixels.</summary>
    public Vector2 HeroCenter => herograph.ToRoot(new(0, -ChestHeight));

    public override void Init(UiComponent component)
    {
        base.Init(component);
        herograph = gcom.Graph("hero");
        herograph.Host(wrapper, Zoom);
        gcom.Graph("equipEffectGraph").Host(UIManager.InitFx("2D_Holy", new(250), isbattle: true));
        gcom.Graph("choose").Host(UIManager.InitFx("MagicZoneBlue", new(78), isbattle: true));
        gcom.SetClick(OnClick);

        var button = UIManager.AddTvBtnG(gcom);
        button.tvonchoose = OnChoose;
        button.tvchoosefalse = OnChooseFalse;
    }

    public void SetHero(Hero h)
    {
        // Units are pooled: the same one may be back in a new life, and then it has a new bar.
        if (h == hero && h.status == bar) return;
        // Has to run before placeOnField is overwritten, since it puts the former hero back by the
        // old value.
        Clear();
        hero = h;
        // Read before the change of parent, as a local position only has meaning under the parent
        // it was taken from.
        placeOnField = h.Owner.LocalPosition;
        h.Owner.SetParent(wrapper);
        h.Owner.LocalPosition = default;
        bar = h.status as HeroStatusUI;
        bar?.Seat = this;
        bar?.ShowName(BattleScreen.Current.IsOfferOpen);

        int quality = (int)h.heroinfo.quality;
        SetControllerState("c2", quality);
        gcom.Graph("fx").Host(UIManager.InitFx($"gridui0{quality}", new(1.63f, .86f, 1)));
    }

    public void Clear()
    {
        // A hero that has meanwhile been put under another parent, or whose field is gone, is left
        // where it is.
        if (hero.Exists() && hero.Owner.Parent == wrapper && hero.field.Exists())
        {
            hero.Owner.SetParent(hero.field.Owner);
            hero.Owner.LocalPosition = placeOnField;
        }
        // Another cell may already have claimed the bar; its claim must stand.
        if (bar?.Seat == this) bar.Seat = null;
        hero = null;
        bar = null;
        SetControllerState("c2", 0);
        gcom.Graph("fx").Host(null);
    }

    public void Pause(bool paused) => hero?.skeleton.Speed = paused ? 0 : 1;

    public void Light(bool on) => GetController("tvchoose2").IsOn = on;

    public void PlayUpStar()
    {
        if (hero != null) Burst($"BeamUp{(int)hero.heroinfo.quality}", herograph.XY);
    }

    /// <summary>
    /// The hero's middle is in root coordinates, while Burst wants those of this cell. It needs no
    /// hero, so it also works once the cell is empty.
    /// </summary>
    public void PlaySold() => Burst("2D_PickItem_01", gcom.FromRoot(HeroCenter));

    public void OnChoose() => BattleField.current?.ReadyHeroOnChoose(id);

    public void OnChooseFalse() => BattleField.current?.ReadyHeroOnChooseFalse(id);

    public void OnClick()
    {
        // In a ranked match a click on cell 7 or above by someone who is no member only brings up
        // the membership notice. All other clicks count only while units may be arranged.
        if (BattleManager.GetInstance().IsRanked && id >= FirstMemberCell && !Save.IsVip())
            Ui.AddNoticePanel("是否成为会员开启额外站位?", showno: true, () => MonthCardPanel.GetInstance().Open(showTip: false));
        else if (BattlePanel.CanArrange)
            BattleManager.Viewed.ReadyHeroOnClick(id);
    }

    public void Refresh()
    {
        // Cell 6 is open to everybody, cell 7 only if the viewed player is a member. The result is
        // stored, so it holds for that player until the next call.
        unlock = id < FirstMemberCell || BattleManager.Viewed.player.isvip;
        SetControllerState("c1", unlock ? 0 : 1);
    }

    /// <summary>
    /// The place is in the cell's coordinates. Each burst has a holder of its own, so several can
    /// overlap, and it is destroyed after BurstSeconds.
    /// </summary>
    void Burst(string effect, Vector2 place)
    {
        var holder = gcom.AddChild(new UiGraph { XY = place });
        holder.Host(UIManager.InitFx(effect, new(100), isbattle: true));
        mono.RunDelayed(BurstSeconds, holder.Destroy);
    }
}
