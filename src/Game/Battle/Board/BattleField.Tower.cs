/*
 * Carries the wounds of both sides from one tower fight to the next. EnterTower puts the stored
 * team on the own half and the node's surviving enemies opposite. As each own unit without a
 * parent is settled there, RestoreTowerHealth gives it its stored health. When the fight is over,
 * BossChallengeHandle writes the health back, saves, and opens the result. Own records are found
 * by id and kind, enemy ones by their position in the round's hero list.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Lampshore.Game;

/// <summary>How a fight of the tower has ended.</summary>
public enum TowerResult { Won, Lost, AllFell }

// The tower, where the wounds of both sides last from fight to fight. They are kept in percent of full health.
public sealed partial class BattleField
{
    const int Unhurt = BCJsonDataGrp.Unhurt;

    /// <summary>The least that two decimals can say. Who lives must not be stored as 0, which means fallen.</summary>
    const float BarelyAlive = .01f;

    static BCJsonDataGrp TowerTeam => Save.bosschallengeJson;

    public void BossChallengeHandle(bool iswin)
    {
        var node = Match.currentround;
        // A defeat in which no enemy is left standing counts as AllFell, and the node is then
        // stored as won too.
        var result = iswin ? TowerResult.Won
            : rivalherolist.Exists(enemy => !enemy.HasDead(true, true)) ? TowerResult.Lost
            : TowerResult.AllFell;
        var spent = Save.Atomically(() =>
        {
            myherolist.ForEach(KeepTowerHealth);
            // Enemy wounds are written only after a loss, since only then must the node be fought
            // again.
            if (result != TowerResult.Lost) node.status = BCRoundSave.Won;
            else KeepEnemyHealth(node);
            TowerTeam.CheckHeroOff();
            Save.SaveBossChallenge();
            return Save.CheckBossChallengeEquipList();
        });
        Hud.ShowSpentMagicCards(spent, MagicCardSelectType.BossChallenge, () => Hud.OpenTowerOver(node, result));
    }

    static void RestoreTowerHealth(Hero unit)
    {
        // Without a record the unit keeps the health that Init gave it.
        if (TowerTeam.HasTeamHp(unit.heroinfo.id, unit.isHero) is not { } record) return;
        if (float.TryParse((string?)record["Hp"], CultureInfo.InvariantCulture, out float percent)) unit.SetHpPercent(percent / Unhurt);
    }

    static void KeepTowerHealth(Hero unit)
    {
        float percent = PercentLeft(unit);
        var record = TowerTeam.HasTeamHp(unit.heroinfo.id, unit.isHero);
        if (record == null) TowerTeam.teamhp.Add(record = new JsonObject { ["ID"] = unit.heroinfo.id, ["IsHero"] = unit.isHero ? 1 : 0 });
        // Two decimals would turn .004 into 0.00, so a living unit is raised to 0.01. Text and
        // parsing both use the invariant culture, so the decimal sign is the same on every system.
        record["Hp"] = (percent > 0 ? Math.Max(percent, BarelyAlive) : 0).ToString("f2", CultureInfo.InvariantCulture);
    }

    static Hero? GetThisHeroInfo(List<Hero> units, int id, int star, int lv, bool ishero) =>
        units.Find(unit => IsCopy(unit, id, star) && unit.lv == lv && unit.isHero == ishero);

    static float PercentLeft(Hero unit) => Math.Clamp(unit.attribute.hp / unit.attribute.maxhp, 0, 1) * Unhurt;

    void EnterTower()
    {
        Match.round = Save.bosschallengesave.GetCurrentRound(Match.currentround);
        foreach (var member in TowerTeam.team.OfType<JsonNode>().Where(member => member.Int("ID") > 0))
        {
            var card = TowerCard(member);
            // Heroes fill up from the back, other units from the front. A member for whom no cell
            // is free stays out.
            var cell = card.isHero ? AutoSetOChooseDefaultGrid(card.id) : ChooseDefaultHasHeroGridFromUp();
            if (cell != null && Enter(card, cell, TeamType.SELF) != null) cell.Refresh(GridType.HASHERO);
        }
        player.SetEquipList(Save.bosschallengesave.equipList);
        RefreshTeam();

        int Health(int index) => Match.currentround.EnemyHealth(index);
        // The cast keeps the fraction, which integer division would cut to 0 for any wounded
        // enemy.
        void Wound(int index, Hero enemy) => enemy.SetHpPercent(Health(index) / (float)Unhurt);
        // An enemy stored at 0 has fallen and does not come in again.
        SetChallengeRoundHeroes(Match.rounddetail, TeamType.RIVAL, index => Health(index) > 0, Wound);
        FaceFixedTeam(Match.rounddetail.dropList);
    }

    /// <summary>A hero of the deck is as its card, a helper as it was offered.</summary>
    HandCard TowerCard(JsonNode member)
    {
        int id = member.Int("ID");
        bool isHero = member.Int("IsHero") == 1;
        var saved = isHero ? Save.GetCardSave(id) : null;
        var card = isHero && player.GetCardByID(id) is { } own ? new HandCard(own) : Recruit(
            id, Hero.MostStars, BCJsonDataGrp.LevelOf(member), member.Int("PerEquipLv"),
            GameManager.GetAwakeLvListByJsonData(member), isHero);
        // This applies to deck heroes too, whatever stars their own card has.
        card.star = Hero.MostStars;
        card.isHero = isHero;
        card.personalEquipIds = saved?.heroEquipList;
        return card;
    }

    /// <summary>Each enemy of the node is looked for among the units; of two that are alike, each takes one.</summary>
    void KeepEnemyHealth(BCRoundSave node)
    {
        var round = Match.rounddetail;
        var wounds = node.getdata() ?? new JsonObject();
        // A copy, because matched units are taken out of it while the field's own list must stay
        // whole.
        List<Hero> unmatched = [.. rivalherolist];
        foreach (var (i, enemy) in round.herolist.Index())
        {
            var unit = GetThisHeroInfo(unmatched, enemy.id, round.herostarlist.Nth(i + 1, 1), round.herolvlist.Nth(i + 1, 1), enemy.ishero);
            // Rounding up keeps the living above 0: .4 percent is stored as 1. An enemy without a
            // matching unit is stored as 0, fallen.
            wounds[BCRoundSave.HealthKey(i)] = unit != null && unmatched.Remove(unit) ? (int)MathF.Ceiling(PercentLeft(unit)) : 0;
        }
        node.setdata(wounds);
    }
}
