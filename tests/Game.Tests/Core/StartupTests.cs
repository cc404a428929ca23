/*
 * Checks how the game starts: with a seeded save, with kept or dropped settings, online, on a weak
 * device, and after an account has been left. Restart ends the running game and starts the next;
 * its optional callback changes the surroundings in between. A start that cannot go on throws a
 * StartupException, and the tests compare its message and the log.
 */
using SkiaSharp;

namespace Lampshore.Tests.Core;

public class StartupTests : GameTest
{
    [Fact]
    public void TheShippedGameStartsOfflineWithASeededSaveAndTodaysTasks()
    {
        Host.Run(1);
        Assert.False(GameManager.IsInternetVersion());
        Assert.True(Save.GetCardNum() > 0);
        Assert.NotEmpty(Save.dailytasksaves);
        Assert.Null(Screen.Resolution);
    }

    [Fact]
    public void ARestartKeepsSaveAndSettingsAndANewGameDropsBoth()
    {
        int coins = Account.coin;
        Save.AddCoin(123);
        Settings.Set(GameManager.MusicSetting, 25);
        Settings.Set(GameManager.QualitySetting, (int)ResolutionType.LOW);

        Restart();
        // The music setting counts in hundredths, so 25 comes back as a volume of .25. A new game
        // returns to .7 and to no resolution of its own.
        Assert.Equal((coins + 123, .25f, new SKSizeI(960, 540)), (Account.coin, AudioManager.GetInstance().MusicVolume, Screen.Resolution));

        Restart(newGame: true);
        Assert.Equal((coins, .7f, null), (Account.coin, AudioManager.GetInstance().MusicVolume, Screen.Resolution));
    }

    [Fact]
    public void APlatformWithAWayOutPlaysOnlineAndDoesNothingToTheSaveBeforeItIsEntered()
    {
        Restart(() => Tavik.Instance.InternalNetwork = false);
        Assert.True(GameManager.IsInternetVersion());

        Save.UsePower(10);
        int power = Account.power;
        // An hour is enough to recover the ten points, yet two steps change nothing while
        // hasEntered is false. Once it is true, a single step gives them back, so the time before
        // entering is not lost, only credited later.
        Clock += TimeSpan.FromHours(1);
        Host.Step(2);
        Assert.Equal(power, Account.power);

        Manager.hasEntered = true;
        Host.Step();
        Assert.Equal(power + 10, Account.power);
    }

    [Fact]
    public void MissingDesignDataStopsTheStartWithASentenceForThePlayer()
    {
        var shipped = Resources.Folder;
        try
        {
            var fault = Assert.Throws<StartupException>(() => Restart(() => Resources.Folder = new(Host.UserFolder)));
            Assert.Contains("telmdata.db", fault.Message);
            Assert.Equal(["没有找到data"], TakeLog());
        }
        finally
        {
            // The folder is static: left as it is, it would send the tests that follow to a place
            // without design data.
            Resources.Folder = shipped;
        }
    }

    [Fact]
    public void ASaveThatAnotherWindowHoldsStopsTheStart()
    {
        FileStream? other = null;
        // Made while the old game can still tell its path. The claim itself waits for the
        // callback, when the old game has let go of the folder and the new one has not yet asked
        // for it.
        var folder = new SaveFolder(Save.saveData);
        var fault = Assert.Throws<StartupException>(() => Restart(() => other = folder.Claim()));
        other!.Dispose();
        Assert.Equal(SaveTexts.Unavailable, fault.Message);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void ASaveThatMayNotBeWrittenStopsTheStartAndSaysSo()
    {
        string claim = Path.ChangeExtension(Save.saveData, "lock");
        var fault = Assert.Throws<StartupException>(() => Restart(() =>
        {
            File.Delete(claim);
            Directory.CreateDirectory(claim); // which is refused like a file without the right to write, even to an administrator
        }));
        Assert.Equal(SaveTexts.Denied, fault.Message);
        Assert.Single(TakeLog());
    }

    /// <summary>
    /// The result has the display's proportions and is at least 960 by 540. A display narrower than
    /// 16:9 keeps the width, so 1024 x 768 gives 960 x 720; a wider one keeps the height. For 3840
    /// x 1100 the width comes to 540 * 3840 / 1100 = 1885, which drops to the even 1884.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 960, 540)]
    [InlineData(1024, 768, 960, 720)]
    [InlineData(2560, 1080, 1280, 540)]
    [InlineData(3840, 1100, 1884, 540)]
    public void ALowerQualityTakesTheDisplaysShapeWithAnEvenWidth(int displayWidth, int displayHeight, int width, int height)
    {
        var usual = Screen.DisplaySize;
        Screen.DisplaySize = new(displayWidth, displayHeight);
        GameManager.ChangeResolution(ResolutionType.LOW);
        // Set back before the check, so that a failed one does not leave this display to later
        // tests.
        Screen.DisplaySize = usual;
        Assert.Equal(new SKSizeI(width, height), Screen.Resolution);
    }

    [Fact]
    public void AChannelOfWeakDevicesBeginsWithTheLowQuality()
    {
        Restart(() => Tavik.Instance.TavikChannelName = "bexanTV");
        Assert.Equal(new SKSizeI(960, 540), Screen.Resolution);
    }

    [Fact]
    public void NothingOfOneAccountReachesTheNext()
    {
        var left = Save;
        var figure = GameManager.InitHero(101);
        // Handed back, but still referenced here, to see below that quitting destroys returned
        // figures too.
        GameManager.ReturnSkeleton(figure);
        GameManager.AddBagItemNew(BagItemKind.Material, 1);
        Manager.heroHelpSystemTrigger = new(101, JumpType.Shop);
        Manager.isnotice = Manager.displayNotReadMailTip = true;
        Manager.notReadMailCount = Manager.beforeBattleRank = 7;
        Manager.backtype = BackMainType.Shop;
        bool countedOn = false;
        // The delay is a tenth of the second that runs after quitting, so countedOn stays false
        // only if the countdown was stopped.
        Manager.membershipCountdown = Manager.RunDelayed(.1f, () => countedOn = true);

        Manager.QuitAccountHandle();
        Host.Run(1);

        Assert.NotSame(left, Save);
        Assert.True(Save.GetCardNum() > 0);
        Assert.Null(Manager.heroHelpSystemTrigger);
        Assert.Equal((0, 0, BackMainType.ROOT), (Manager.notReadMailCount, Manager.beforeBattleRank, Manager.backtype));
        Assert.False(Manager.isnotice || Manager.displayNotReadMailTip);
        Assert.False(figure.Exists() || countedOn || GameManager.BagItemNewNotEmpty(BagItemKind.Any));
    }
}
