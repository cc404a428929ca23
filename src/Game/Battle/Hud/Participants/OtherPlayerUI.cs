/*
 * Shows a participant's state and, when clicked, takes the view to its field. Refresh(field) binds
 * the entry and sets name and portrait, then calls Refresh(), which rereads the figures that
 * change and can be called alone afterwards. It needs battlefield to be set, so the first call has
 * to be the one with a field.
 */
namespace Lampshore.Game;

/// <summary>One participant in <see cref="LookOtherPanel"/>: its commander, health, coins, record and team.</summary>
public sealed class OtherPlayerUI : GPanelBase
{
    const float EmptyAlpha = .3f;

    public BattleField battlefield;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.SetClick(OnClick);
    }

    public void Refresh(BattleField field)
    {
        battlefield = field;
        GetController("c1").IsOn = field == BattleField.current;
        gcom.Title = field.player.playername;
        gcom.Icon = GameManager.GetHeadIcon($"{field.player.chessplayer}");
        Refresh();
    }

    public void Refresh()
    {
        // GetHpPercent gives a fraction and the bar counts to a hundred: .4 becomes 40.
        gcom.Progress("hpProgress").Value = battlefield.GetHpPercent() * 100;
        gcom.Text("hp").Text = $"{Math.Max(battlefield.hp, 0)}";
        gcom.Text("wincount").Text = $"{battlefield.winroundcount}";
        gcom.Text("losecount").Text = $"{battlefield.loseroundcount}";
        gcom.Text("n68").Text = $"{battlefield.coin}";
        GetController("c2").Page = OtherStatusUI.PhaseOf(battlefield);
        Refreshhero();
    }

    public void OnClick()
    {
        // The current field is tested first, so a beaten participant already on view gets the
        // first message.
        if (battlefield == BattleField.current) Ui.Notice("您已经在当前角色场地");
        else if (battlefield.hp <= 0) Ui.Notice("该角色已被淘汰");
        else
        {
            // The chooser closes before the view changes, so it does not lie over the field that
            // was picked.
            LookOtherPanel.Existing.CloseAtOnce();
            BattlePanel.Existing.LookAt(battlefield);
        }
    }

    void Refreshhero()
    {
        var team = battlefield.Team;
        var list = gcom.List("hero");
        // Goes through every place of a full team, so that places emptied since the last refresh
        // are cleared too. With three heroes, entries 0 to 2 show them and the rest get page 0, no
        // icon and an alpha of .3.
        for (int i = 0; i < Formation.FullTeam; i++)
        {
            var hero = team.ElementAtOrDefault(i);
            list[i].Controller("type").Index = (int?)hero?.heroinfo.quality ?? 0;
            list[i].Controller("star").Index = hero?.star ?? 0;
            list[i].Alpha = hero == null ? EmptyAlpha : 1;
            list[i].Icon = hero == null ? "" : "ui://Lib/" + hero.heroinfo.icon;
        }
    }
}
