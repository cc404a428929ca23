using Lampshore.Engine.Ui;
using Lampshore.Game;

namespace Lampshore.Tools.Players;

/// <summary>Opens the chests that are ready and starts the quickest next; as a member he queues one more. He hurries none.</summary>
sealed class Chests(Hands hands) : Errand(hands)
{
    protected override HubEntry Door => Doors.Ranked;

    protected override bool IsWanted => Slot != null;

    static BoxSave? Slot => Save.boxsave.Find(slot => slot.IsReady) ?? (MayStart ? Quickest : null);

    static bool MayStart => Save.IsOpening() == null || Save.IsVip() && !Save.IsWaiting();

    static BoxSave? Quickest => Save.boxsave.Where(slot => slot.IsLocked).MinBy(slot => slot.GetInfo().NeedTime);

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        MainMenu => screen.gcom.Child($"chests.slots.box{Slot!.ID}"),
        BoxDetailPanel when screen.gcom.Child("body.n25") is { ActiveInScene: true } start => start,
        BoxDetailPanel when Save.IsVip() && screen.gcom.Child("body.waiting") is { ActiveInScene: true } queue => queue,
        _ => null,
    };
}

/// <summary>Opens the packs in the bag, and drinks a potion when the stamina runs low.</summary>
sealed class Bag(Hands hands) : Errand(hands)
{
    const int LowStamina = 40;

    protected override HubEntry Door => Doors.Bag;

    protected override bool IsWanted => BagContents.Of(BagPage.Consumables).Exists(IsWantedNow);

    protected override UiObject? Next(GPanelBase screen) => screen switch
    {
        BagPanel { pagIndex: not BagPage.Consumables } bag => bag.consumeItemBtn,
        BagPanel bag when bag.GetController("ShowDetail").IsOn =>
            IsWantedNow(bag.Chosen!.reward!) ? bag.gcom.Child("n30.ConfirmBtn") : null,
        BagPanel bag => bag.Slots.Find(slot => IsWantedNow(slot.reward!))?.gcom,
        _ => null,
    };

    static bool IsWantedNow(Reward item) => item.type is not (RewardType.MagicDrug or RewardType.RageDrug) || Account.power < LowStamina;
}
