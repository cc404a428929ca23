using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Somebody who has never played: does what a lesson says, looks behind new doors, and goes on with the adventure.</summary>
sealed class Beginner(Hands hands) : Habits(hands)
{
    const int EpicGuest = 221;

    /// <summary>Off, only the cards that a lesson or the stall insists on are bought.</summary>
    public bool Shops { get; set; } = true;

    /// <summary>Off, the board is filled with the first cards that come, and energy that is left stays unspent.</summary>
    public bool Chooses { get; set; } = true;

    /// <summary>A door of the hub that is worth a look, because a lesson waits behind it.</summary>
    public static HubEntry? Curiosity => Curiosities().FirstOrDefault(door => door.IsUnlocked);

    static bool WantsTreasure => !Lessons.Treasure.IsOver && Save.GetLastedClearLevelId() >= CardGrowth.TreasureStage;

    public override void Move(GPanelBase screen)
    {
        switch (screen)
        {
            case MainMenu hub: Hands.Aim(hub.ButtonOf(Curiosity ?? Doors.Adventure)); break;
            case MapScenePanel map: Hands.Aim(map.items.Find(item => item.LevelID == AdventureRun.NewestStage)?.gcom, Key.Down); break;
            case ChallengeLevelDetailPanel: Hands.Aim(screen.gcom.Child("startChallengeBtn")); break;
            case CardMenuPanel heroes: Hands.Aim(WantsTreasure ? heroes.FindCardsItemSameID(EpicGuest)?.gcom : null); break;
            case ChallengeEntrancePanel doors: Hands.Aim(Lessons.Dispatch.IsUntouched ? doors.sendBtn : null); break;
            case BattleChooseCardPanel stall: Hands.Aim(WorthBuying(stall)?.gcom); break;
            default: base.Move(screen); break;
        }
    }

    static IEnumerable<HubEntry> Curiosities()
    {
        if (Lessons.Bag.IsUntouched) yield return Doors.Bag;
        if (!Lessons.Commander.IsOver) yield return Doors.Commanders;
        if (!Lessons.Runes.IsOver) yield return Doors.Runes;
        if (WantsTreasure) yield return Doors.Cards;
        if (Lessons.Dispatch.IsUntouched) yield return Doors.Challenges;
    }

    /// <summary>A copy of a hero whom the player has; or, while the board has room, the dearest card.</summary>
    ChooseCardUI? WorthBuying(BattleChooseCardPanel stall)
    {
        var field = BattleManager.Mine;
        var cards = stall.uilist.FindAll(card => card.IsAvailable && card.info!.cost <= field.coin && field.HasRoomFor(card.info.id));
        if (stall.IsBinding || field.myherolist.Count == 0) return cards.FirstOrDefault();
        if (!Shops) return null;
        if (!Chooses) return field.BoardHasRoom ? cards.FirstOrDefault() : null;
        if (field.BoardHasRoom) return cards.MaxBy(card => card.info!.cost);
        return cards.Find(card => field.myherolist.Exists(hero => hero.heroinfo.id == card.info!.id));
    }
}
