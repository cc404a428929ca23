/*
 * Follows one training until it is collected or bought out. Refresh stores the training and shows
 * the panel, and Init draws the hero, starts the scene and begins the countdown. CountDown renews
 * time, bar and price until none is left, when ShowEnd offers the finish button. Finish and a
 * completed purchase both end in Leave, which closes the panel and renews the yard.
 */
namespace Lampshore.Game;

/// <summary>A training under way: the hero at work, the time left, and the price of finishing at once.</summary>
public sealed class TrainDetailPanel() : ScreenPanel<TrainDetailPanel>("train", "TrainDetailPanel")
{
    const float FullBar = 100;

    TrainSave trainsave;
    UiComponent finishbtn;
    MoneyVo price;

    public UiComponent quickbtn { get; private set; }

    public TrainScene Scene { get; private set; }

    public void Refresh(TrainSave training)
    {
        // This is set before Show, because Init reads the training.
        trainsave = training;
        Show(true);
        TrainHeroGuide.Resume();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        Ui.AddAccountBar(gcom.Component("account"));
        quickbtn = Bind("QuickBtn", QuickBtn);
        finishbtn = Bind("FinishBtn", () => Finish(isGuide: false));
        SetFocusBelow(wayOut: Bind("CloseBtn", Close), quickbtn);

        var hero = Data.herolist.Known(trainsave.heroid);
        gcom.Text("tip").SetVar("name", hero.name);
        gcom.Text("tip").SetVar("count", $"x{trainsave.rewardcount}");
        HeroIcon.ShowHead(gcom.Component("head"), hero);
        // The vocation is taken as counting from 1 and the controller's pages from 0, so vocation
        // 1 shows page 0.
        SetControllerState("vocation", (int)hero.vocation - 1);
        Scene = new(hero);
        Scene.Start(gcom.Component("stage"), mono);

        // The first count is made at once, so that the panel opens with its texts filled. It must
        // follow the making of Scene, for a training already over goes straight to ShowEnd, which
        // calls Scene.End.
        CountDown();
        // During the guide the countdown does not run on; it would write the price over the word
        // on the button.
        if (TrainHeroGuide.IsRunning) quickbtn.Text("price").Text = "免费";
        else mono.OnUpdate = CountDown;
    }

    /// <summary>Hands the copies over, whether or not the time is up.</summary>
    public void Finish(bool isGuide)
    {
        Trainings.Collect(trainsave, isGuide);
        Leave();
    }

    /// <summary>
    /// The price is the one from the last CountDown, the same that the button shows.
    /// </summary>
    void QuickBtn() =>
        RewardPubPanel.Buy(question: null, price, trainsave.Yield(), _ => Save.SetTrainOver(trainsave.id), bought: Leave);

    void Leave()
    {
        CloseAtOnce();
        // The yard may not exist at this moment, and then there is nothing to renew.
        TrainHeroPanel.Current?.RefreshAll();
    }

    void CountDown()
    {
        var left = trainsave.TimeLeft();
        if (left <= TimeSpan.Zero)
        {
            ShowEnd();
            return;
        }
        gcom.Progress("timeSlider").Value = trainsave.Progress(left);
        gcom.Text("timetext").Text = GameManager.ClockText(left);
        price = new(MoneyVo.Crystal, TrainHeroGuide.IsRunning ? 0 : trainsave.QuickPrice(left));
        PriceButton.Show(quickbtn, price);
    }

    void ShowEnd()
    {
        // CountDown keeps coming here in each update once the time is up. The controller marks
        // that the ending was shown, so the focus is moved and the scene ended only once.
        if (GetController("c1").IsOn) return;
        GetController("c1").IsOn = true;
        gcom.Progress("timeSlider").Value = FullBar;
        gcom.Text("timetext").Text = "";
        SetFocusRow(finishbtn);
        Scene.End();
    }
}
