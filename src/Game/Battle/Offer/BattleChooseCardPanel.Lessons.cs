namespace Lampshore.Game;

// The offers that are laid out for lessons, and the moments at which the stall hands over to a lesson.
public sealed partial class BattleChooseCardPanel
{
    /// <summary>Said when the player backs out of a binding offer from the bench or the board.</summary>
    public const string BuyFirst = "请任意召唤一个英雄";

    const int Ordinary = 1, StageOfDeploying = 4;

    /// <summary>Which of the <see cref="ScriptedOffer"/>s is shown.</summary>
    public int index = Ordinary;

    /// <summary>The offer is one that must be bought from.</summary>
    public bool isguide;

    public bool canclose = true;

    /// <summary>It cannot be closed yet. Nobody is held who could not pay for any card.</summary>
    public bool IsBinding => isguide && !canclose && cardlist.Exists(id => id > 0 && Data.herolist.Known(id).cost <= Buyer.coin);

    /// <summary>The state of the first lessons, and where the adventure run stands.</summary>
    static (int State, int Stage, int Round) Moment => IsAdventure
        ? (Lessons.Chain.Value, Save.levelplayerinfo.BigLevel, Save.levelplayerinfo.Round)
        : default;

    /// <summary>Shows a scripted offer, or a fresh one for a number that has no script.</summary>
    public void Open(int index)
    {
        var script = ScriptedOffer.Of(index, Buyer.player);
        this.index = index;
        isguide = script is { Binds: true };
        canclose = !isguide;
        if (script is { ReplacesLock: true }) cardlock = false;
        Reset(script?.Heroes ?? FreshAdventureOffer());
    }

    /// <summary>A refresh that brings a scripted offer, also to a player who cannot pay for it.</summary>
    public void RefreshTo(int index)
    {
        Pay(Match.GetResetHeroCoin());
        Audio.PlaySound("battle/SE_GACHA_SUMMON_Flip_Tier0");
        Open(index);
        uilist.ForEach(card => card.TurnOver());
    }

    public void GuideShowButton(bool showclose) => Layout = showclose ? Buttons.CloseAfterPurchase : Buttons.None;

    void EndScript()
    {
        index = Ordinary;
        isguide = false;
        canclose = true;
    }

    void NotePurchase(bool byLesson)
    {
        if (!isguide) return;
        canclose = true;
        if (Layout == Buttons.None) GuideShowButton(showclose: true);
        if (Buyer.coin == 0 && HasFocus) Focus(closebtn);
        if (!byLesson) Guide01.Resume();
    }

    /// <summary>Who comes past its stage without a hero on the bench learns it in the next.</summary>
    static void ShowLessonAfterPurchase()
    {
        bool isMoment = Moment is { Stage: StageOfDeploying } or { Stage: > StageOfDeploying, State: <= ChainState.Arranging };
        bool isDue = isMoment && !Lessons.Deployment.IsOver && !Match.AutoHandle;
        if (isDue && Buyer.GetReadyHeroCount() == 1) Guide01Trigger3.Start();
    }

    void TeachSelling()
    {
        LeaveForBench(Buyer.readyherolist.Count);
        SellCardGuide.Start();
    }

    void ShowLessonsAfterOpening()
    {
        GuideAutoTeam.Resume();
        switch (index, Moment)
        {
            case (_, (ChainState.Refreshing, Stage: 3, Round: 1)): Guide03Extra.Start(); break;
            case (Ordinary, (ChainState.SecondFight, Stage: 1, Round: 2)): Guide02.Start(); break;
            case (Ordinary or 11, (ChainState.ThreeOfAKind, Stage: 2, Round: 1)): Guide02Extra.Start(); break;
            case (Ordinary or 12, (ChainState.Rows, Stage: 2, Round: 2)): Guide03.Start(); break;
            default: ShowLessonsAfterRedraw(); break;
        }
    }

    void ShowLessonsAfterRedraw()
    {
        switch (index, Moment)
        {
            case (0, _): Guide01.Start(); break;
            case (4, { State: ChainState.SecondMerge }): Guide03Extra1.Start(); break;
            case (10, (ChainState.SecondFight, Stage: 1, Round: 2)): Guide02.Start(); break;
            case (Ordinary, (ChainState.Deploying or ChainState.Arranging, Stage: 6, Round: 1)): BattleAutoGuide.Start(); break;
            case (6, _) or (Ordinary, (ChainState.SecondMerge, Stage: 2, Round: 1)): CallGuide.Start(); break;
        }
    }

    static void ShowLessonsAfterClosing()
    {
        Guide01.Resume();
        Guide02Extra.Resume();
        Guide03.Resume();
        GuideAutoTeam.Resume();
        if (Moment is (ChainState.Arranging, Stage: 3, Round: 1)) BattleCardRulerGuide.Start();
    }
}
