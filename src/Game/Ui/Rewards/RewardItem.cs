/*
 * Turns a reward into texts, picture sources and controller pages on a component that a list may
 * reuse. Init binds the component and has to come before Refresh, which stores the reward, derives
 * its looks and face, and passes them to Draw. A type outside the enum goes to RefreshUnknown,
 * which draws a placeholder through the same Draw. The form, name and description are read back
 * from the component, so they reflect the last drawing. Refresh may replace the form for some
 * types, so a caller that insists on its own sets it again afterwards.
 */
namespace Lampshore.Game;

/// <summary>What a reward item shows beside its picture; the pages of its controller "c4".</summary>
public enum RewardForm { Named = 0, Picture = 1, Counted = 3, Hero = 4, Drop = 5, Prize = 6, HeroNamedInside = 7 }

/// <summary>One reward as a framed picture with count and name, on a "Lib/RewardItem".</summary>
public sealed partial class RewardItem : GPanelBase
{
    const string Lib = "ui://Lib/";

    /// <summary>The pages of "c6".</summary>
    enum Face { Item, Whole, RuneSlot, Piece, Rune }

    /// <summary>None while it shows the placeholder.</summary>
    public Reward? reward { get; private set; }

    public string Name => gcom.Text("name").Text;

    /// <summary>What the reward is good for.</summary>
    public string Description => gcom.Text("n7").Text;

    /// <summary>
    /// Kept in the controller alone, so the enum's numbers must stay equal to the page indexes of
    /// "c4".
    /// </summary>
    public RewardForm Form
    {
        get => (RewardForm)GetControllerIndex("c4");
        set => SetControllerState("c4", (int)value);
    }

    /// <summary>Fills a list of "Lib/RewardItem" anew.</summary>
    public static List<RewardItem> Fill(UiList list, IEnumerable<Reward> rewards, RewardForm form = RewardForm.Counted, bool named = true)
    {
        // Old items go back before new ones are added, so that a second filling replaces the
        // first.
        list.ReturnItems();
        return [.. rewards.Select(reward => On(list.AddItem(), reward, form, named))];
    }

    /// <param name="named">Off, not even a whole hero has its name below it.</param>
    public static RewardItem On(UiComponent component, Reward reward, RewardForm form = RewardForm.Counted, bool named = true)
    {
        var item = new RewardItem();
        item.Init(component);
        // Set before Refresh, so that the types with a form of their own can override it.
        item.Form = form;
        item.Refresh(reward);
        // Refresh has put a hero on its own form, and this undoes it: with Drop asked for, a hero
        // ends as Hero when named and as Drop when not.
        if (!named) item.Form = form;
        return item;
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        UIManager.AddTvBtnG(gcom);

        // It may come from the pool, as its last user left it.
        GetController("c2").Page = "shown";
        GetController("newHero").IsOn = GetController("c10").IsOn = false;
    }

    /// <param name="showGood">Marks heroes above the blue quality.</param>
    public void Refresh(Reward _reward, bool showGood = false, bool heroNameMiddle = false)
    {
        if (!Enum.IsDefined(_reward.type))
        {
            RefreshUnknown();
            return;
        }
        // Stored before drawing, because Draw reads the property for the graying, the portrait and
        // the VIP mark.
        reward = _reward;
        var (name, picture, quality) = Looks(reward);
        Draw(name, picture, quality, FaceOf(reward), Data.GetRewardTypeInfo((int)reward.type)?.GetRewardDes(reward.id) ?? "");

        // Currencies have their count shortened by unit; other types show the exact digits, so 12
        // potions read "x12".
        bool isMoney = reward.type is RewardType.Coin or RewardType.Diamond or RewardType.Crystal;
        gcom.Text("count").Text = "x" + (isMoney ? GameManager.ConvertNumberToLegalUnit(reward.count, false) : $"{reward.count}");
        GetController("isGood").IsOn = showGood && reward.type is RewardType.Card or RewardType.Hero && quality > Quality.Blue;
        // Types not named here keep the form that the caller has set.
        if (reward.type == RewardType.Hero) Form = heroNameMiddle ? RewardForm.HeroNamedInside : RewardForm.Hero;
        else if (reward.type is RewardType.RandomCard or RewardType.RuneGiftBag or RewardType.MaterialGift) Form = RewardForm.Counted;
    }

    /// <summary>For what this version of the game does not know.</summary>
    public void RefreshUnknown()
    {
        // Cleared first: with no reward, Draw grays the picture and turns the portrait and VIP
        // pages off.
        reward = null;
        Draw("未知奖励", Lib + "UI_Random1", Quality.All, Face.Item, "未定义的奖励类型");
        gcom.Text("count").Text = "";
        GetController("isGood").IsOn = false;
    }

    /// <summary>A reward's own looks, and something to see for the kinds that have none.</summary>
    static (string Name, string Picture, Quality Quality) Looks(Reward reward) => reward.type switch
    {
        RewardType.NULL => (reward.GetName(), Lib + "UI_Random1", Quality.All),
        RewardType.Box => ("宝箱", Lib + "chest", Quality.Green),
        RewardType.RuneSlot => (reward.GetName(), Lib + "runeslot", Quality.All),
        RewardType.ChessToCoin or RewardType.CardToCoin => Looks(new(RewardType.Coin, 0, reward.count)),
        RewardType.CardToCrystal => Looks(new(RewardType.Crystal, 0, reward.count)),
        RewardType.PersonalEquip => (reward.GetName(), reward.GetIconUrl(), Quality.Purple),
        _ => (reward.GetName(), reward.GetIconUrl(), reward.GetQuality()),
    };

    /// <summary>
    /// The order of the arms matters: a material that is a piece must match before the general
    /// material arm. A rune without data falls through to Item, so DrawRune is reached only for a
    /// known one.
    /// </summary>
    static Face FaceOf(Reward reward) => reward.type switch
    {
        RewardType.RuneSlot => Face.RuneSlot,
        RewardType.Rune when Data.GetRuneInfo(reward.id) != null => Face.Rune,
        RewardType.Card or RewardType.ChessPlayerPiece or RewardType.RandomCard => Face.Piece,
        RewardType.Material when Data.GetMaterialInfoById(reward.id) is { piece: true } => Face.Piece,
        RewardType.Hero or RewardType.VIP or RewardType.Material => Face.Whole,
        _ => Face.Item,
    };

    void Draw(string name, string picture, Quality quality, Face face, string description)
    {
        gcom.Text("name").Text = name;
        gcom.Text("n7").Text = description;
        // The loader not in use is emptied, or a reused item would keep its former picture. A rune
        // empties both, as its stone is drawn separately.
        gcom.Loader("icon1").Source = face is Face.Item or Face.RuneSlot ? picture : "";
        gcom.Loader("icon2").Source = face is Face.Whole or Face.Piece ? picture : "";
        gcom.Child("icon1").Grayed = reward == null;
        if (face == Face.Rune && reward != null) DrawRune(Data.runelist.Known(reward.id));

        SetControllerState("c6", (int)face);
        SetControllerState("quality", (int)quality);
        GetController("c3").Page = quality == Quality.All ? "plain" : $"q{(int)quality}";
        GetController("c5").Page = reward is { HasPortrait: true } ? "head" : "thing";
        GetController("Vip").IsOn = reward is { vipReward: true };
    }

    void DrawRune(RuneInfo rune)
    {
        var stone = gcom.Component("RuneItem");
        stone.Title = $"{rune.Level}";
        stone.Icon = rune.GetIconUrl();
        // Red and blue select the page of their own number, any other colour page 0.
        stone.Controller("type").Index = rune.ColorType is ColorRune.red or ColorRune.blue ? (int)rune.ColorType : 0;
    }
}
