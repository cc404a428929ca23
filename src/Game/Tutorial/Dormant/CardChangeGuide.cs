namespace Lampshore.Game;

/// <summary>
/// From the hub into the deck, where it fields one hero and then welcomes two more. No screen knows of it, so it opens them and
/// comes back by itself.
/// </summary>
public sealed class CardChangeGuide() : Lesson<CardChangeGuide>(Lessons.Deck, block: 4700)
{
    const int InHub = 1, SynergyStep = 8, GuestsCome = 12, GuestsGranted = 2;
    const float OpeningSeconds = .4f, Margin = 1.1f;

    /// <summary>For each cost, the slot of the deck that the hero takes.</summary>
    static readonly int[] slotByCost = [2, 9, 10];

    int heroid;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Cards), Margin),
        new Say(0) { Mark = InHub, Checkpoint = true, Then = () => CardMenuPanel.GetInstance().Open() },
        new Spot(() => CardMenuPanel.Current?.CardGroupBtn1, grow: 1) { Delay = OpeningSeconds },
        new Say(1) { Then = GoToSlot },
        new Spot(() => Slot?.gcom) { Delay = OpeningSeconds },
        new Say(2) { Then = () => Slot!.OnClick() },
        new Spot(() => Candidate?.gcom, grow: 1) { Delay = OpeningSeconds },
        new Say(3) { Then = PutIntoDeck },

        new Spot(() => Deck?.gcom.Child("vocationEffectList"), Margin)
            { Mark = SynergyStep, Before = OpenDeck, Until = () => CardChoosePanel.Current == null },
        new Say(4),
        new Say(5),
        new Say(6) { HandOver = HandOver.ToPlayer, Then = WelcomeGuests },
        new Say(7) { Mark = GuestsCome },
    ];

    static CardGroupPanel? Deck => CardGroupPanel.Current;

    HeroIcon? Slot => Deck?.gridlist[slotByCost[Data.herolist.Known(heroid).cost - 1]];
    CardItem? Candidate => CardChoosePanel.Current?.itemlist.Find(item => item.id == heroid);

    public void Open(int heroid)
    {
        this.heroid = heroid;
        Show(true);
    }

    static void OpenDeck()
    {
        if (Deck == null) CardGroupPanel.GetInstance().Open(isPlayer: true, Save.account.DeckId, CardGroupPanel.FromMenu, isguide: true);
    }

    /// <summary>A hero whom the player lacks, or has fielded already, cannot be chosen.</summary>
    void GoToSlot()
    {
        OpenDeck();
        bool isOwned = Data.GetHeroInfo(heroid) is { } hero && Save.GetCardByCost(hero.cost, null).Any(card => card.ID == heroid);
        if (!isOwned || CardGroupPanel.Existing.CurrentPage().Exists(slot => slot.ID == heroid)) SkipTo(SynergyStep);
    }

    void PutIntoDeck() => Save.Atomically(() =>
    {
        SaveStep(SynergyStep);
        CardChoosePanel.Existing.OnClickItem(Candidate!);
    });

    void WelcomeGuests() => Save.Atomically(() =>
    {
        SaveStep(GuestsCome);
        Lessons.Deck.Set(Math.Max(Lessons.Deck.Value, GuestsGranted));
        LessonGuests.Welcome(ChangeCardProcess);
    });

    void ChangeCardProcess()
    {
        HoldKeys(true);
        LessonGuests.Fly();
        ResumeWhen(() => Deck is not { isguidechangecard: true });
    }
}
