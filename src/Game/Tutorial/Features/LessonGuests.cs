namespace Lampshore.Game;

/// <summary>The two heroes whom a lesson on the deck gives away, over the open editor.</summary>
static class LessonGuests
{
    static readonly (int Hero, int Slot)[] guests = [(221, 10), (622, 11)];

    /// <summary>Revealed before they are stored in the deck: it is as heroes worth a place that they open the choice of decks.</summary>
    /// <param name="seen">Runs when the player has dismissed them.</param>
    public static void Welcome(Action seen)
    {
        List<Reward> heroes = [.. guests.Select(guest => new Reward(RewardType.Hero, guest.Hero, 1))];
        RewardCardPanel.GetInstance().Open(heroes, seen, isguide: true);
        int deck = Save.account.DeckId;
        foreach (var (hero, slot) in guests)
        {
            if (!Save.CardPageIndex(deck).Exists(held => held.ID == hero)) Save.UpdateCardGroupInfo(hero, deck, slot);
        }
    }

    /// <summary>Sends them to their places; false when the editor shows both there already.</summary>
    public static bool Fly()
    {
        var editor = CardGroupPanel.Existing;
        editor.isguidechangecard = true;
        editor.DisposeEffect();
        editor.changelist.AddRange(guests.Select(guest => Data.herolist.Known(guest.Hero)));
        CardMenuPanel.Current?.updataList(sort: true);
        editor.isguidechangecard = editor.ChangeCardProcess();
        return editor.isguidechangecard;
    }
}
