/*
 * Turns the open save into one flat table of amounts by name, so that two moments can be compared
 * by subtraction. CommitWatch takes a table at each transaction that changed the save and measures
 * it against the one before. It judges payments and gains by the signs, so a name must stay the
 * same from one call to the next.
 */
using static Lampshore.Game.Shared;

namespace Lampshore.Tools;

/// <summary>All that a player counts as theirs, by name.</summary>
static class Holdings
{
    public static Dictionary<string, long> Now()
    {
        var account = Save.account;
        Dictionary<string, long> held = new()
        {
            ["coins"] = account.coin,
            ["diamonds"] = account.diamond,
            ["crystals"] = account.crystal,
            ["rune pieces"] = account.runepiece,
            ["silver"] = account.silvercoin,
            ["stamina"] = account.power,
            ["sweep tickets"] = account.Sticket,
            ["tower tickets"] = account.challengeTicket,
            ["magic potions"] = account.MagicDrug,
            ["rage potions"] = account.RageDrug,
            ["coin vouchers"] = account.coinCall1,
            ["coin vouchers of ten"] = account.coinCall10,
            ["diamond vouchers"] = account.diaCall1,
            ["diamond vouchers of ten"] = account.diaCall10,
            ["chests"] = Save.boxsave.Count(slot => !slot.IsEmpty),
        };
        // The word before the id keeps a rune and a hero of equal id apart. If two rows came to
        // one name, the later would overwrite the earlier.
        foreach (var (id, count) in account.runeGiftDic) held[$"rune bag {id}"] = count;
        foreach (var (id, count) in account.matGiftDic) held[$"material bag {id}"] = count;
        foreach (var card in Save.cardsaves) held[$"hero {card.ID}"] = card.Count;
        foreach (var material in Save.materialSaveList) held[$"material {material.id}"] = material.count;
        foreach (var rune in Save.runesaves) held[$"rune {rune.ID}"] = rune.Count;
        foreach (var commander in Save.chessplayersave) held[$"commander {commander.id}"] = commander.piececount;
        return held;
    }

    /// <summary>
    /// A name missing on one side counts as zero: a hero absent before and at 3 after gives +3, and
    /// the reverse -3. Unchanged names drop out, so an empty result means that no goods moved.
    /// </summary>
    public static Dictionary<string, long> Changes(Dictionary<string, long> before, Dictionary<string, long> after) =>
        before.Keys.Union(after.Keys).Select(name => (name, Change: after.GetValueOrDefault(name) - before.GetValueOrDefault(name)))
            .Where(one => one.Change != 0).ToDictionary();
}
