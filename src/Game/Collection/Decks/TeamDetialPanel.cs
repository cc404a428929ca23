/*
 * Fills one screen from either of two saved runs, chosen by isbc: the tower's or the adventure's.
 * Open stores the flag before Show because Init reads it for the page, the team and the rune page.
 * Commander and rune page are filled in either case and then hidden if the player has not unlocked
 * them; helpers are listed for the tower alone.
 */
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>The team with which an adventure or a run of the tower was begun, and the tower's helpers. It only shows.</summary>
public sealed class TeamDetialPanel() : ScreenPanel<TeamDetialPanel>("Lib", "TeamDetailPanel")
{
    /// <summary>
    /// A minimum, not a limit: two helpers are followed by three empty places, while six are all
    /// shown.
    /// </summary>
    const int FewestHelperPlaces = 5;

    bool isbc;

    /// <param name="isbc">The tower's run.</param>
    public void Open(bool isbc)
    {
        this.isbc = isbc;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("backbtn", Close)).backBtn = Bind("CloseBtn", Close);
        GetController("c1").Page = isbc ? "tower" : "adventure";

        var team = isbc ? Save.bosschallengeJson.GetPlayer() : Save.levelplayerinfo.GetPlayer();
        var deck = new CardListButton();
        deck.Init(gcom.Component("cardgroup"));
        deck.Refresh(team.cardlist.ConvertAll(card => card.heroinfo.id), isbc);
        deck.gcom.Title = "挑战卡组";
        // The saved commander counts from 1 and ChessBtn from 0.
        new ChessBtn(gcom.Component("chessplayer")).Refresh(team.chessplayer - 1);
        int runePage = isbc ? Save.bosschallengesave.runepage : Save.levelplayerinfo.runepage;
        new RuneListButton(gcom.Component("rune.n0"), runePage).Refresh(needOther: true);

        gcom.Child("chessplayer").Visible = TeamUnlocks.Now.Commander;
        gcom.Child("rune").Visible = TeamUnlocks.Now.Runes;
        if (isbc) ShowHelpers(gcom.List("helplist"));
    }

    static void ShowHelpers(UiList list)
    {
        // OfType drops null entries of the array, so AddHelper always gets a node.
        foreach (var helper in Save.bosschallengeJson.teamhelper.OfType<JsonNode>()) AddHelper(list, helper);
        while (list.ItemCount < FewestHelperPlaces) HeroIcon.ShowHead(AddPlace(list), null);
    }

    static void AddHelper(UiList list, JsonNode helper)
    {
        bool isHero = helper.Int("IsHero") == 1;
        var unit = isHero ? Data.GetHeroInfo(helper.Int("ID")) : Data.GetMonsterInfo(helper.Int("ID"));
        // Heroes and monsters are looked up in separate tables, so the ID needs isHero beside it
        // to find the right health. A helper who is unknown or has no health left takes no place,
        // and the padding in ShowHelpers makes up for it.
        float health = Save.bosschallengeJson.HealthOf(helper.Int("ID"), isHero);
        if (unit == null || health <= 0) return;

        var head = AddPlace(list);
        int treasure = helper.Int("PerEquipLv");
        HeroIcon.ShowHead(head, unit);
        HeroIcon.ShowInTower(head, unit, health);
        head.Controller("c10").IsOn = isHero && HeroIcon.ShowsTreasure(unit, treasure, worn: treasure);
    }

    static UiComponent AddPlace(UiList list) => list.AddChild(UiPackages.Create("Lib", "HeroIcon"));
}
