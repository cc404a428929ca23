/*
 * Draws one training slot from its save entry and lets a click do what its state allows. Refresh
 * picks the page, and OnClick tells the same four states apart to unlock, choose a hero, collect
 * or open the details. CountDown runs with each update, renews the time left and calls Refresh
 * when the training ends. Methods that change the save must refresh afterwards, as the slot keeps
 * no copy.
 */
namespace Lampshore.Game;

/// <summary>A training slot: locked, idle, with a hero at work, or with one who is done.</summary>
public sealed class TrainPosUI(int posid) : GPanelBase
{
    const float FigureScale = 190;

    /// <summary>
    /// It is looked up anew at each reading. Null means locked, and an entry with heroid 0 means
    /// unlocked but idle.
    /// </summary>
    public TrainSave? trainsave => Save.GetTrainSave(posid);

    public UiComponent Button { get; private set; }

    bool IsFree => posid == Trainings.FreeSlot;

    public override void Init(UiComponent component)
    {
        base.Init(component);
        Button = Bind("n14", OnClick);
        gcom.SetClick(OnClick);
        mono.OnUpdate = CountDown;
    }

    public void Refresh()
    {
        var training = trainsave;
        bool isOver = training?.IsOver() == true;
        int heroId = training?.heroid ?? 0;
        // The order of the tests matters: heroId is 0 for a locked slot too, so null comes first,
        // and an idle slot is sorted out before isOver counts.
        GetController("c1").Page = training == null ? "locked" : heroId == 0 ? "idle" : isOver ? "done" : "training";
        if (IsFree) gcom.Text("price").Text = "免费";
        else PriceButton.Show(gcom, new(MoneyVo.Diamond, Trainings.UnlockPrice()));
        ErrandLooks.Stand(gcom.Graph("hero.hero"), heroId, FigureScale, isOver ? "victory" : "idle");
        GameManager.SetRedPointState(Button, RedPointState.GetTrainState(training));
        // A locked or idle slot has no name or time to fill in.
        if (training == null || heroId == 0) return;

        var hero = Data.herolist.Known(heroId);
        gcom.Component("hero").Controller("quality").Index = (int)hero.quality;
        gcom.Text("name").Text = $"{hero.name} x{training.rewardcount}";
        if (isOver) gcom.Text("time").Text = "训练结束";
        else ShowTimeLeft(training);
    }

    public void Unlock()
    {
        // A slot already open is left alone, so a second confirmation neither pays nor adds an
        // entry again.
        if (trainsave != null) return;
        // The free slot is added without payment. For the others the entry is added by the
        // callback of Pay, and a refusal leaves before sound and message.
        if (IsFree) Save.AddTrainSave(posid);
        else if (!Wallet.Pay(new(MoneyVo.Diamond, Trainings.UnlockPrice()), () => Save.AddTrainSave(posid), "buytrain")) return;
        Audio.PlaySound("play_magic_cast4");
        Ui.Inform("解锁成功！");
        // The other slots are drawn again too, since their price labels come from the same
        // UnlockPrice.
        TrainHeroPanel.Existing.RefreshAll();
    }

    /// <summary>Whatever is being trained there is dropped.</summary>
    public void Lock()
    {
        Save.DeleteTrainSave(posid);
        Refresh();
    }

    /// <summary>Starts the hero's training, and shows it.</summary>
    public void Train(int heroId)
    {
        Save.SetTrainHero(posid, heroId);
        Refresh();
        Audio.PlaySound("ui/getNeeded");
        TrainDetailPanel.GetInstance().Refresh(trainsave!); // only an unlocked slot trains
    }

    void CountDown()
    {
        if (trainsave is not { heroid: > 0 } training) return;
        // The page shown is compared with the save. When the time runs out the page is still
        // "training", so Refresh runs once and turns it to "done"; from then on both agree and
        // nothing is redrawn.
        if (training.IsOver() != (GetControllerNowName("c1") == "done")) Refresh();
        else if (!training.IsOver()) ShowTimeLeft(training);
    }

    void ShowTimeLeft(TrainSave training)
    {
        var left = training.TimeLeft();
        gcom.Progress("timeprogress").Value = training.Progress(left);
        gcom.Text("time").Text = GameManager.ClockText(left);
    }

    void OnClick()
    {
        // The first match wins: a free slot before other locked ones, idle before over, and what
        // remains is a training still running.
        switch (trainsave)
        {
            case null when IsFree:
                Unlock();
                break;
            case null:
                string diamond = "<img src = 'ui://Lib/diamond' width='40' height='40'/>";
                Wallet.Ask($"是否使用 {Trainings.UnlockPrice()}{diamond}解锁?", new(MoneyVo.Diamond, Trainings.UnlockPrice()), Unlock);
                break;
            case { heroid: 0 }:
                TrainCardChoosePanel.GetInstance().Open(Train);
                break;
            case var training when training.IsOver():
                Trainings.Collect(training);
                Refresh();
                break;
            case var training:
                TrainDetailPanel.GetInstance().Refresh(training);
                break;
        }
    }
}
