/*
 * Measures the screens around the hub: account, notices, shop and tasks. Most panels are handed
 * made-up content, such as a letter or a question, so they can be shown without the game reaching
 * them by itself. Others go through the hub's own entries, and several steps then use the Existing
 * panel that the step before has opened. The shop leg also writes an offer to the shared save.
 */
using Lampshore.Game;

namespace Lampshore.Benchmarks;

partial class Tour
{
    /// <summary>
    /// Shared by the legs in the other parts of the class too. Screen calls an entry's Open without
    /// checking for null, so an entry used there must have one.
    /// </summary>
    static HubEntries Hub => MainMenu.Entries;

    void Account()
    {
        Dialog<SettingPanel>();
        Screen("mailbox", () => MailPanel.GetInstance().Show(true));
        // Built here and marked as read, so the step does not depend on what the mailbox holds.
        var letter = new MailData { Title = "隐私政策", Content = PrivacyPolicy.Text, Status = MailStatus.Read };
        Dialog<MailDetailPanel>(panel => panel.Refresh(new(letter)));
        Screen("name", () => NamePanel.GetInstance().Show(true));
        // Takes its text field from the name panel, which the line above must have left open.
        Dialog("keyboard", () => ScreenKeyboard.Open(NamePanel.Existing.gcom.Input("input.title")));
        // Dialog does not close what lay there before it, so the name panel is closed by hand; the
        // dialogs below then open over the hub.
        UIControlG.CloseAllButHub();
        Dialog<BindPanel>();
        Dialog<VistorChoosePanel>();
        Dialog<ChannelHelpPanel>();
        Dialog<AnnoucePanel>(panel => panel.Refresh([new("隐私政策", PrivacyPolicy.Text)], nf: false, overact: null));
        Dialog<CharacterListPanel>(panel => panel.Refresh("游客", [], maxcount: 3));
        Page("hub again", () => MainMenu.GetInstance().Show(true));
    }

    void Notices()
    {
        const string Question = "是否开通?";
        Dialog<NoticeHeroLevelPanel>(panel => panel.Open([Question], act: null));
        Dialog<NoticeNpcPanel>(panel => panel.Refresh(Question, showno: true, Nothing));
        Dialog<NoticeQuitPanel>(panel => panel.Refresh(Question, Nothing));
        Dialog<WarnNoticePanel>(panel => panel.Refresh(default, Nothing));
        Dialog<RewardNoticePanel>(panel => panel.Refresh(Rewards));
        Dialog<RewardCardPanel>(panel => panel.Open([new(RewardType.Hero, Card.ID, 1)], dontsave: true));
        Dialog<CarnivalNoticePanel>();
        Dialog<LuckNotePanel>();
        // The runes entry must be tied to a feature, as its id is read without a check for null.
        Dialog<UnLockShowPanel>(panel => panel.Open(Hub.Runes.Feature!.id));
        Dialog<MailTipPanel>(panel => panel.DisplayAddOne());
        Dialog<PowerChangePanel>(panel => panel.Refresh(30));
        Dialog<HttpLoadingPanel>();
        Dialog<TcpLoadingPanel>();
        // Nothing here ends the lesson. Walk drops running guides before the next leg, which keeps
        // it from getting in the way there.
        Page("a lesson", () => BagGuide.Start());
    }

    void Shop()
    {
        Screen("shop", Hub.Shop);
        Scrolling(ShopPanel.Existing);
        Dialog("goods", () => DailyMaterialDetailPanel.GetInstance().Refresh(new(RewardType.Crystal, 0, 200), 80, Nothing));
        Dialog("exchange", () => ExchangePanel.GetInstance().Refresh(ExchangePanel.Tickets));
        Dialog<DailyCardDetailPanel>(panel => panel.Refresh(Card.ID, count: 5, price: 80, Nothing));
        Screen("stamina", () => PowerShopPanel.GetInstance().Open(PowerShopPanel.DiamondsOnly));
        Screen("membership", Hub.Membership);
        Screen("gifts", Hub.Gifts);
        Screen("gift code", Hub.GiftCode);
        Screen("an offer", () => PushPanel.GetInstance().Open(PushPanel.Summons));
        Screen("monthly pass", () => MonthlyPassPanel.GetInstance().Show(true));

        // The panel below gets this offer directly, before the save knows of it.
        var box = Data.comergiftlist[0];
        Screen("the newcomer's box", () => HolidayAndBoxGiftPanel.GetInstance().Open(new ComerOffer(box)));
        // Closes the offer first; then the box and the present time are written to the save, and
        // the screen of all gifts opens with them in place.
        UIControlG.CloseAllButHub();
        Save.account.ncid = box.id;
        Save.account.ncgift = TimeUtil.GetNowTime();
        Screen("all gifts", () => AllGiftPanel.GetInstance().Open());
    }

    void Tasks()
    {
        Screen("missions", Hub.Missions);
        // Starts from the second value, so three values would give two rows, each named after its
        // tab.
        foreach (var tab in Enum.GetValues<MissionShowType>().Skip(1)) Page($"{tab}", () => MissionPanel.GetInstance().Open(tab));
        Screen("master tasks", Hub.MasterTasks);
        Page("practice", () => TaskGatherPanel.Existing.Open(Enum.GetValues<PracticeType>()[0]));
        Screen("activities", Hub.Activities);
        // Index counts from 0 but the buttons are chosen by place + 1. The first tab is skipped,
        // so the first one turned to has place 1 and is chosen as button 2.
        foreach (var (place, tab) in ActivityPanel.Existing.ShownTabs.Index().Skip(1))
            Page($"{tab}", () => ActivityPanel.Existing.control.ChangeChooseBtn(place + 1));
        Screen("sign-in", () => SignInPanel.GetInstance().Show(true));
        Screen("festive sign-in", () => ActivitySignPanel.GetInstance().Show(true));
        Screen("account level", () => LvUpPanel.GetInstance().Open(2, act: null));
        Screen("choice of tasks", () => TaskChoosePanel.GetInstance().Show(true));
        Screen("master tasks in a line", () => TaskTestPanel.GetInstance().Show(true));
        BoxTaskPanel.CheckResetData();
        Screen("box track", () => BoxTaskScreen.GetInstance().Show(true));
    }
}
