/*
 * Offers a choice of equipment and hands the chosen piece over in the way its mode needs. The
 * first Refresh turns a round into qualities; the second draws the pieces, stores the callbacks
 * and shows the panel, for which Init builds one offer per piece. A click, or in ranked play the
 * end of the countdown, leads to SelectSupplyItem, which closes the panel and calls HandOver.
 * There onComplete is passed on, to be run by the receiving panel or by ShowGains.
 */
using System.Numerics;

namespace Lampshore.Game;

/// <summary>One of three pieces of equipment between two fights. Magic cards have taken its place, so no mode opens it.</summary>
public sealed class SupplySelectPanel() : ScreenPanel<SupplySelectPanel>("Lib", "SupplySelectPanel")
{
    const int LastBeginnerRank = 10, VocationIconScale = 70;
    const float BeginnerSeconds = 25, UsualSeconds = 12;
    const float NpcZoom = 80, NpcBaseY = 330, NpcIntervalY = 180, NpcMoveSeconds = .25f;

    /// <summary>
    /// An index here is also the number of the layout's supplyItem and the row in the focus grid.
    /// </summary>
    public List<LocalEquipInfo> itemList = [];

    BattleSupplyType type;
    Action? onComplete, beforeEffect;

    /// <param name="round">Below 1 nothing is offered, and the two actions run at once.</param>
    public void Refresh(BattleSupplyType type, int round, Action? onComplete, Action? beforeEffect)
    {
        if (round >= 1 && Enum.IsDefined(type))
        {
            Refresh(type, SupplyDraw.Qualities(type, round), onComplete, beforeEffect);
            return;
        }
        // An undefined type is logged and skips beforeEffect, but onComplete still runs so that
        // the caller can go on.
        if (round >= 1) Log.Warning("BattleSupplyType类型错误！！！");
        else beforeEffect?.Invoke();
        onComplete?.Invoke();
    }

    public void Refresh(BattleSupplyType type, Quality[] qualityList, Action? onComplete, Action? beforeEffect)
    {
        this.type = type;
        this.onComplete = onComplete;
        this.beforeEffect = beforeEffect;
        // Type and pieces must be set before the panel is shown, because Init reads both.
        itemList = SupplyDraw.RandomSupplyItems(type, qualityList);
        Show(true);
        if (BattleManager.GetInstance().IsAdventure && Lessons.Spoils.Value == 0) SpoilsGuide.Start();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetControllerState("Type", (int)type);
        var guide = GameManager.InitNpcSkeletonAnimation("lv1", "run");
        guide.FlipX = true;
        gcom.Graph("npcGraph").Host(guide.Owner, NpcZoom);

        SetFocusGrid(columns: 1, [.. itemList.Select(ShowOffer)]);
        // Going back only gives a notice, so the choice cannot be skipped.
        control.backAction = () => Ui.Notice("挑选补给后继续战斗");
        if (type != BattleSupplyType.Rank) return;
        float seconds = BattleManager.Mine.player.rankInfo.id <= LastBeginnerRank ? BeginnerSeconds : UsualSeconds;
        // When time runs out the focused offer is taken. The grid has one column, so the row is
        // the index: focus on the second offer gives itemList[1].
        Countdown.On(gcom.Progress("time"), seconds, seconds).Run(() => SelectSupplyItem(control.nowY));
    }

    public void SelectSupplyItem(int index)
    {
        // A click and the countdown can both arrive here; without this check the piece could be
        // handed over twice.
        if (IsDismissed) return;
        var piece = itemList[index];
        // Read before Close, while the offer is still in place, as the flight of the piece starts
        // from here.
        var from = gcom.Child($"supplyItem{index}.item").RootCenter;
        Close();
        Save.Atomically(() =>
        {
            beforeEffect?.Invoke();
            // The tower's piece is stored here, since its branch in HandOver only plays the
            // effect.
            if (type == BattleSupplyType.BossChallenge) Save.AddBCEquip(piece.id);
            HandOver(piece, from);
        });
    }

    /// <summary>Shows the gain over a hero whom the piece strengthens.</summary>
    public static void CheckEquipGainEffect(Hero hero, LocalEquipInfo equipInfo)
    {
        if (SupplyDraw.Strengthens(equipInfo, hero)) BattlePanel.Existing.InitGetEquipAtt(equipInfo, BattlePanel.Existing.PointOf(hero));
    }

    UiComponent ShowOffer(LocalEquipInfo piece, int index)
    {
        var offer = Bind($"supplyItem{index}", () => SelectSupplyItem(index));
        offer.Text("name").Text = piece.name;
        offer.Text("des").Text =
            piece.attribute.GetDescribe(usenumberfont: false, customvalue: piece.values[0], vocationIconScale: VocationIconScale);
        offer.Controller("quality").Index = (int)piece.quality - 1;
        EquipItem.On(offer.Component("item")).Refresh(piece, EquipItem.NoName, state: true);
        // Previewing an offer moves the guide beside it, to 330, 510 or 690 for index 0, 1 or 2.
        UIManager.AddTvBtnG(offer).Preview(
            () => gcom.Child("npcGraph").TweenY(NpcBaseY + index * NpcIntervalY, NpcMoveSeconds).Eased(Ease.Linear));
        return offer;
    }

    void HandOver(LocalEquipInfo piece, Vector2 from)
    {
        if (type == BattleSupplyType.Challenge)
        {
            RoundDetailPanel.GetInstance().EquipPickUpEvent(piece.id, piece.quality, isBoss: false, from, needSave: true, onComplete);
        }
        else if (type == BattleSupplyType.BossChallenge)
        {
            BCRoundPanel.GetInstance().EquipPickUpEffect(from, piece.quality, isequip: true, onComplete);
        }
        else
        {
            BattleManager.Mine.player.TakeMagicCard(piece.id);
            // The piece is already the player's when it takes off; ShowGains waits for the flight.
            LiveBattleScreen.FlyToButton(piece.quality, from, paysCoins: false, () => ShowGains(piece));
        }
    }

    void ShowGains(LocalEquipInfo piece)
    {
        var field = BattleManager.Mine;
        // Heroes on the board and on the bench are checked; OfType skips empty bench places.
        // onComplete follows even if the piece strengthens nobody.
        foreach (var hero in field.myherolist.Concat(field.readyherolist.OfType<Hero>())) CheckEquipGainEffect(hero, piece);
        onComplete?.Invoke();
    }
}
