using Lampshore.Game;

namespace Lampshore.Tests.Net;

/// <summary>The save on the server, over real sockets.</summary>
public sealed class CloudSaveTests : OnlineTest
{
    [Fact]
    public void AnotherDeviceGetsTheSameSave()
    {
        Enter();
        Save.AddCoin(777);
        Account.ForgetPreviousValues();
        string[] played = Tables();

        RestartOnline(otherDevice: true);
        Enter();
        Assert.All(played.Zip(Tables()), table => Assert.Equal(table.First, table.Second));
    }

    static string[] Tables() => [.. NetManager.namelist.Select(Save.GetJsonByName)];
}
