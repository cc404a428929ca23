/*
 * Queues the tables for a full upload, repeats the last login while holding unanswered requests
 * over, and asks for random players.
 */
namespace Lampshore.Game;

// Offered, but called by nothing at present.
public static partial class NetManager
{
    public static void upLoadOrUpdateAllData()
    {
        if (isRestored) requestUpload.AddRange([.. namelist.Except(requestUpload)]);
    }

    public static bool HasOldData() => Save.account.accountlv > 2;

    /// <summary>Logs in again as before, and then sends what had not been answered.</summary>
    public static void ReconnectServer()
    {
        if (currentEndPointData is not { } endpoint || currentRequest is not { } login) return;
        // The unanswered request goes first; the queue follows once the pending tables have been
        // turned into requests, so that their changes are held too.
        if (currentMessage != null) tempQue.Add(currentMessage);
        while (requestUpload.Count > 0) CheckUploadList();
        tempQue.AddRange(requestQue);
        currentMessage = null;
        requestQue.Clear();
        StopWaiting();

        // This overload leaves tempQue alone, whereas the one that takes an account name calls
        // ForgetLogin, which empties it.
        Login(endpoint, login, command, logintype);
        Log.Info($"重连前需要重发的消息数：{tempQue.Count}");
        ClientCommand.EnterGameAct = () =>
        {
            Log.Info($"断线后需要重发的消息数：{tempQue.Count}");
            requestQue.AddRange(tempQue);
            tempQue.Clear();
            if (App.hasEntered) EnterMain();
        };
    }

    public static void GetRandPlayer(int count) => Session?.RandPlayer(new() { Num = count });
}
