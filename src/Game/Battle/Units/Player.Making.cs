namespace Lampshore.Game;

// A participant is put together from the save, or from a computer player's profile.
public sealed partial class Player
{
    /// <summary>The player, with these of their cards, one of their commanders and one of their rune pages.</summary>
    public static Player OfSave(IEnumerable<int> heroIds, int commander, int runePage)
    {
        var account = Save.account;
        var player = new Player
        {
            playername = GameManager.WithoutMarkup(account.nickname),
            rankInfo = Data.getRankInfoByID(account.rank),
            isvip = Save.IsVip(),
        };
        player.cardlist.AddRange(heroIds.Select(Data.GetHeroInfo).OfType<HeroInfo>().Select(SavedCard));
        player.AddRunes(Save.RunePageIndex(runePage).Select(slot => slot.ID));
        player.SetCommander(commander, Save.GetChessPlayerSave(GameManager.GetChessPlayerId(commander))?.lv ?? 1);
        player.InitVocationSkill();
        return player;
    }

    /// <summary>The save says which heroes and runes it has; the profile's deck says how far they have grown.</summary>
    public static Player OfComputer(AIInfo profile)
    {
        var saved = Save.aisave.First(opponent => opponent.id == profile.id);
        var player = new Player
        {
            playername = saved.name,
            rankInfo = Data.getRankInfoByID(saved.rank),
            aiID = profile.id,
            isvip = profile.vip,
            degree = (AIDegree)profile.degree,
        };
        foreach (var (id, growth) in saved.cardgroup.Zip(Data.GetBaseBagCard(profile.cardgroup) ?? []))
        {
            if (Data.GetHeroInfo(id) is { } hero)
                player.cardlist.Add(new(hero, growth.lv, growth.personallv, growth.awakelvlist, Worn(growth.personallv), ishero: 1, null));
        }
        player.AddRunes(saved.runepage);
        player.SetCommander(profile.chessplayer, profile.chessPlayerLv);
        player.InitVocationSkill();
        return player;
    }

    /// <summary>With the talents that its level has opened.</summary>
    public void SetCommander(int id, int level)
    {
        chessplayer = GameManager.GetChessPlayerId(id);
        chessplayerlv = level;
        var talents = (Data.GetChessPlayerById(id)?.talents ?? []).Select(Data.GetChessTalent).OfType<ChessTalent>();
        chessplaeraddlist.ReplaceWith(talents.Where(talent => talent.activeLevel <= level).Select(talent => talent.attributeAdd));
    }

    public void InitVocationSkill() => vocationskilllist.ReplaceWith(
        cardlist.GroupBy(card => card.heroinfo.vocation)
            .Select(cards => BattleManager.GetVocationSkillProgress(cards.Key, cards.Count())).OfType<VocationSkillProgress>());

    /// <summary>Whoever has no save to say otherwise wears a treasure that has a level.</summary>
    public static int Worn(int treasureLevel) => Math.Min(treasureLevel, 1);

    void AddRunes(IEnumerable<int> runeIds) => runeaddlist.AddRange(runeIds.SelectMany(id => Data.GetRuneInfo(id)?.Proprety ?? []));

    static CardGroup SavedCard(HeroInfo hero)
    {
        var card = Save.GetCardSave(hero.id);
        var treasure = Save.GetPersonalEquipSaveById(hero.personal);
        return new(hero, card?.Level ?? 1, treasure?.level ?? 0, [.. card?.awakenLvs ?? []], treasure?.isuse ?? 0, ishero: 1,
            [.. card?.heroEquipList ?? []]);
    }
}
