using System.Collections;
using System.Numerics;

namespace Lampshore.Game;

// What the map has to tell a player who comes back to it: a helper to be had, a hero to awaken, a new feature, and its star boxes.
public sealed partial class MapScenePanel
{
    const string HeroOffer = "是否立即前往获得此英雄";
    const int FlyingStars = 3;
    const float StarSeconds = .8f, BlazeScale = 150;

    static readonly Wait beforeStars = Wait.RealSeconds(.1f), betweenStars = Wait.RealSeconds(.15f);
    static readonly Wait beforeLamp = Wait.RealSeconds(.25f), afterLamp = Wait.RealSeconds(1.3f);

    Checks due;

    /// <summary>The scene that is shown has just been finished. After its boxes the map goes on to the run's.</summary>
    bool leavesScene;

    /// <summary>Each leads on to those before it.</summary>
    enum Checks { None, Boxes, All, Lamp }

    /// <summary>A stage whose detail opens again when the focus comes back; the checks follow it.</summary>
    public MaterialGain? isopengain { get; private set; }

    /// <summary>The stars that the stage just won has added.</summary>
    public int challengeNewStar { get; private set; }

    /// <summary>Checks are due, and run when the focus comes back.</summary>
    public bool backcheckbox => due != Checks.None;

    /// <summary>A screen above has the word, or the map is playing something: its checks wait.</summary>
    public bool stopcheckhandle => UIControlG.NowShowControlUITV != control || KeepsKeysOff;

    /// <summary>
    /// Any screen may ask for the checks at any time. They run as soon as nothing lies over the map, and so never open under or over
    /// another screen.
    /// </summary>
    /// <param name="nocheck">Only the star boxes.</param>
    public void CheckBox(bool nocheck)
    {
        if (due < Checks.All) due = nocheck ? Checks.Boxes : Checks.All;
    }

    public void ReopenStage(int id, bool ishard) => isopengain = new(id, ishard);

    /// <param name="again">The player wants to play it once more.</param>
    public void ReturnFrom(StageClear win, bool again)
    {
        challengeNewStar = win.NewStars;
        isopengain = again ? new(win.Stage.id, ishard: false) : null;
        if (win.FinishesScene && !again) LightLamp(win.Stage.id);
        else Refresh(AdventureRun.Run.SceneID, nocheck: false);
    }

    /// <summary>For the first clear of a scene's last stage: its great lamp is lit and its boxes open before the map moves on.</summary>
    void LightLamp(int stage)
    {
        ChooseItem(stage);
        GetController("lamp").IsOn = false;
        due = Checks.Lamp;
    }

    void OnPanelBack()
    {
        RefreshAccountUI();
        BattleLoading();
        if (isopengain is { } stage) OnClickItemByID(stage.id, stage.ishard);
    }

    void RunDueChecks()
    {
        if (!backcheckbox || stopcheckhandle) return;
        var checks = due;
        due = Checks.None;
        if (checks == Checks.Lamp) mono.StartSequence(Kindle());
        else if (checks == Checks.All) OfferHelper();
        else ClaimNextBox();
    }

    IEnumerator Kindle()
    {
        Lock(true);
        yield return beforeLamp;
        var land = gcom.Component($"Background.map{Scene.bgtype + 1}.land");
        var leap = land.Transition("leap");
        leap.Play();
        Audio.PlaySound("ui/SFX_EFFECT_CARDOPEN");
        yield return Wait.Until(() => !leap.IsPlaying);

        GetController("lamp").IsOn = true;
        gcom.Transition("kindle").Play();
        land.Graph("blaze").Sparkle("NovaYellow", BlazeScale);
        Audio.PlaySound("battle/dg_clear");
        yield return afterLamp;
        Lock(false);
        leavesScene = true;
        ClaimNextBox();
    }

    void OfferHelper()
    {
        var helper = App.heroHelpSystemTrigger;
        if (helper != null && Data.GetHeroInfo(helper.heroId) == null) helper = null;
        if (helper is { jumpType: JumpType.Shop })
        {
            Offer(helper.heroId, () => ShopPanel.GetInstance().Refresh(ShopJumpType.Number));
        }
        else if (helper is { jumpType: JumpType.Activity } && Save.account.CurrentOrangeActID == 0)
        {
            Save.Atomically(() =>
            {
                Save.UpdateOrangeActivityID(helper.heroId, add: true, clear: false);
                Save.UpdateCurrentOrangeID(OrangeOffer.Next);
                Save.UpdateOrangeActivityTime(default); // or it would end with the day of the offer before
            });
            Offer(Save.account.CurrentOrangeActID, () =>
            {
                ActivityPanel.GetInstance().Show(true);
                ActivityPanel.Current?.ToChooseOrangeActivity();
            });
        }
        else
        {
            CheckMasterTask();
        }
    }

    void Offer(int hero, Action open) => NewCardToUsePanel.GetInstance().Open(HeroOffer, [hero], NewCardToUsePanel.Offer, () =>
    {
        open();
        Close();
    }, CheckMasterTask);

    /// <summary>The map closes for a new feature, which is the hub's to present.</summary>
    void CheckMasterTask()
    {
        if (MainMenu.NoticeAwakening(leaving: Close)) return;
        if (MainMenu.HasUnlockToPresent && !UIControlG.IsOnGuideControl) Close();
        else CheckBox(nocheck: true);
    }

    void ClaimNextBox()
    {
        if (RewadBoxs.Find(box => box.needGet) is { } box)
        {
            mono.StartSequence(Claim(box));
            return;
        }
        challengeNewStar = 0;
        if (leavesScene) LeaveScene();
    }

    void LeaveScene()
    {
        leavesScene = false;
        if (SceneIndex != AdventureRun.Run.SceneID) gcom.Transition("turn").Play();
        Refresh(AdventureRun.Run.SceneID, nocheck: false);
    }

    IEnumerator Claim(RewadBoxItem box)
    {
        int scene = SceneIndex;
        if (challengeNewStar > 0)
        {
            Lock(true);
            yield return starMove();
            Lock(false);
        }
        RewardChallengeBoxPanel.GetInstance().Refresh(BoxType.LuckyBox, box.rewards, box.Threshold, () => CheckBox(nocheck: true), () =>
        {
            Save.UpdateSceneRewardState(scene, box.Index);
            RefreshBox(ani: false);
        });
    }

    /// <summary>From the nearest big stage at or before the focus into the total.</summary>
    IEnumerator starMove()
    {
        challengeNewStar = 0;
        var origin = items.FindLast(item => item.index <= Column && item.isbig) ?? items[0];
        int landed = 0;
        yield return beforeStars;
        for (int i = 0; i < FlyingStars; i++)
        {
            Fly(origin.gcom.RootCenter, () => landed++);
            yield return betweenStars;
        }
        yield return Wait.Until(() => landed > 0);
        Audio.PlaySound("ui/SE_GEM");
        RefreshBox(ani: true);
        yield return Wait.Until(() => landed == FlyingStars);
    }

    void Fly(Vector2 from, Action landed)
    {
        var star = gcom.AddChild(UiPackages.Create("Lib", "star"));
        star.Center = from;
        star.TweenXY(gcom.Child("totalstar").RootCenter - star.Size / 2, StarSeconds).Eased(Ease.SineInOut).OnComplete(() =>
        {
            star.Destroy();
            landed();
        });
    }
}
