using SkiaSharp;

namespace Lampshore.Game;

/// <summary>The picture quality that the player has chosen.</summary>
public enum ResolutionType { LOW = 1, MEDIUM, HIGH }

// The shipped configuration, and the player's settings of picture and sound.
public partial class GameManager
{
    /// <summary>Keys of <see cref="Settings"/>. The volumes are in percent.</summary>
    public const string QualitySetting = "ShowQuality", MusicSetting = "BgNum", EffectsSetting = "EffectNum";

    public const int DefaultVolume = 70;

    /// <summary>This build's or channel's remote acts when a key is released.</summary>
    public static bool KeysActOnRelease => GameConfig.GetInstance().gametype == GameType.QUORL || PlatformConfig.isOnlyKeyUp();

    /// <exception cref="DesignDataException">One of the two files is damaged.</exception>
    public static void LoadConfig()
    {
        PlatformConfig.Init("platformconfig");
        GameConfig.Init(TestBuild.Current == null ? "tessarconfig" : "tessarconfigtest");
    }

    public static void ReadShowQualitySetting()
    {
        int unchosen = PlatformConfig.IsChannel(PlatformConfig.Bexan) ? (int)ResolutionType.LOW : 0; // its devices are weak
        ChangeResolution((ResolutionType)Settings.Get(QualitySetting, unchosen));
    }

    public static void ReadVolumeSettings()
    {
        AudioManager.GetInstance().SetVolume(Share(MusicSetting));
        AudioManager.GetInstance().SetSecVolume(Share(EffectsSetting));

        static float Share(string setting) => Math.Clamp(Settings.Get(setting, DefaultVolume) / 100f, 0, 1);
    }

    /// <summary>The high quality draws as many pixels as the window has. Any other value than the three changes nothing.</summary>
    public static void ChangeResolution(ResolutionType type)
    {
        if (type == ResolutionType.LOW) SetScreenResolution(960, 540);
        else if (type == ResolutionType.MEDIUM) SetScreenResolution(1136, 640);
        else if (type == ResolutionType.HIGH) Screen.Resolution = null;
    }

    /// <summary>Limits the pixels drawn to that size, grown to the display's shape. The window keeps its size.</summary>
    public static void SetScreenResolution(int designWidth, int designHeight)
    {
        var display = Screen.DisplaySize;
        int width = Math.Max(designWidth, designHeight * display.Width / display.Height);
        int height = Math.Max(designHeight, designWidth * display.Height / display.Width);
        var size = new SKSizeI(width - width % 2, height);
        if (Screen.Resolution == size) return;
        Screen.Resolution = size;
        Log.Info($"设置了分辨率{size.Width}x{size.Height}");
    }
}
