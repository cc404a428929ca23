/*
 * Serves HTTP on one loopback port. StartWeb finds the port and starts a thread that accepts
 * requests, and ServeWeb answers each one on a thread of its own. Replies are worked out under
 * Gate and sent after it is released. Closing web makes the accepting thread fail and so end.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Web;

namespace Lampshore.Server;

// The web services, all on one port.
public sealed partial class StandInServer
{
    const int LongestForm = 1 << 20, PortAttempts = 10;

    HttpListener web = null!;

    /// <summary>With a slash at its end.</summary>
    public string WebAddress { get; private set; } = "";

    void StartWeb()
    {
        // The count is checked after a failed try, so 10 allows ten more tries after the first,
        // eleven in all.
        for (int left = PortAttempts; !TryListenToWeb(); left--)
        {
            if (left == 0) throw new IOException("No port is free");
        }
        InBackground(() =>
        {
            while (true)
            {
                var visit = web.GetContext();
                InBackground(() => ServeWeb(visit));
            }
        });
    }

    /// <summary>This listener cannot be asked for any free port, so it takes one that was free a moment ago.</summary>
    bool TryListenToWeb()
    {
        // The probe has to be disposed before the listener starts, or it would still hold the
        // port.
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            WebAddress = $"http://{probe.LocalEndpoint}/";
        }
        try
        {
            web = new HttpListener { Prefixes = { WebAddress }, IgnoreWriteExceptions = true };
            web.Start();
            return true;
        }
        catch (HttpListenerException)
        {
            return false;
        }
    }

    void ServeWeb(HttpListenerContext visit)
    {
        var request = visit.Request;
        // An unknown length is reported as -1 and gives an empty form; a body over 1 MiB is cut
        // off there.
        byte[] form = new byte[Math.Clamp(request.ContentLength64, 0, LongestForm)];
        int length = request.InputStream.ReadAtLeast(form, form.Length, throwOnEndOfStream: false);
        var values = HttpUtility.ParseQueryString(request.Url!.Query);
        // A name in both query and form keeps both values, joined by a comma, the query's first.
        values.Add(HttpUtility.ParseQueryString(Encoding.UTF8.GetString(form, 0, length)));

        string path = request.Url.AbsolutePath;
        string? reply;
        lock (Gate)
        {
            if (!Mischief.WebReplies.TryGetValue(path, out reply)) reply = AnswerWeb(path, values);
        }
        visit.Response.StatusCode = (int)(reply == null ? HttpStatusCode.NotFound : HttpStatusCode.OK);
        visit.Response.Close(Encoding.UTF8.GetBytes(reply ?? ""), willBlock: true);
    }
}
