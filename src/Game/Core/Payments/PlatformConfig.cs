namespace Lampshore.Game;

/// <summary>How the distribution channels differ: for each switch, the names of the channels on which it is on.</summary>
public sealed class PlatformConfig
{
    /// <summary>The channels with oddities that no switch describes.</summary>
    public const string Bexan = "bexanTV", Developers = "dev", Fopsel = "FopselGameTV", Griven = "GrivenGameTV", Murbo = "murboTV",
        Prendaq = "Prendaq", Rudol = "rudol", Tamsi = "tamsiTV", Wirlo = "wirloTV", Zomek = "zomek";

    static PlatformConfig? instance;

    public List<string> localgiftcodeList = [], paydefaultnoList = [], onlykeyupList = [], paywarningList = [];
    public List<string> weixincodehideList = [], dontserversaveList = [], quitdefaultnoList = [];
    public string paytest1Str = "", paytest2Str = "";

    /// <summary>The developers' nickname, which skips the tutorials.</summary>
    public string skipguideName = "";

    /// <summary>One more gift code, beside those of the list that ships with the game.</summary>
    public string extraGiftCode = "";

    /// <summary>What the payment kit's stand-in lets the player spend, in yuan: so much a week, and what can be saved up.</summary>
    public int weeklyPocketMoney = 20, mostPocketMoney = 100;

    static PlatformConfig() => Runtime.Stopped += () => instance = null;

    public static PlatformConfig GetInstance() => instance ??= new();

    /// <summary>Loads the file of that name; without one, every switch is off.</summary>
    /// <exception cref="DesignDataException">The file is damaged.</exception>
    public static void Init(string url) => instance = ConfigAsset.Load<PlatformConfig>(url);

    /// <summary>Gift codes are redeemed on the device.</summary>
    public static bool isLocalGiftCode() => IsOn(GetInstance().localgiftcodeList);

    /// <summary>The server is not asked for announcements.</summary>
    public static bool isNoServerSaveData() => IsOn(GetInstance().dontserversaveList);

    /// <summary>Questions about money begin with the focus on No.</summary>
    public static bool isPayDefaultNo() => IsOn(GetInstance().paydefaultnoList);

    /// <summary>The remote acts when a key is released.</summary>
    public static bool isOnlyKeyUp() => IsOn(GetInstance().onlykeyupList);

    /// <summary>Questions about money carry a warning.</summary>
    public static bool isPayWarning() => IsOn(GetInstance().paywarningList);

    public static bool isShowWeixinCode() => !IsOn(GetInstance().weixincodehideList);

    /// <summary>The question whether to quit begins with the focus on No.</summary>
    public static bool isQuitDefaultNo() => IsOn(GetInstance().quitdefaultnoList);

    public static bool IsChannel(string name) => Tavik.Instance.TavikChannelName == name;

    static bool IsOn(List<string> channels) => channels.Contains(Tavik.Instance.TavikChannelName);
}
