/*
 * Wraps a client's socket: messages are serialized, framed and sent, and received bytes are put
 * together into frames for a callback. ReceiveAll blocks until the connection ends and is the one
 * place that disposes the socket. Close merely shuts it down, which wakes that loop.
 */
using System.Net.Sockets;

namespace Lampshore.Server;

/// <summary>One client's socket.</summary>
public sealed class Peer : IGameServiceMethodCaller
{
    const int SendMilliseconds = 5000, BufferLength = 16 << 10;

    readonly Socket socket;
    readonly Mischief mischief;

    internal Peer(Socket socket, Mischief mischief)
    {
        this.socket = socket;
        this.mischief = mischief;
        socket.NoDelay = true;
        // A client that stops reading blocks a send for at most five seconds; the send then fails
        // and SendRaw closes the connection.
        socket.SendTimeout = SendMilliseconds;
    }

    public void Invoke(object obj, int method, byte[]? bytes) => Send(new Message { Method = method, Argument = bytes });

    public void Send(ISerializable message)
    {
        byte[] frame = DataToken.Frame(ProtoSerializer.Serialize(message));
        foreach (byte[] piece in mischief.Mangle?.Invoke(frame) ?? [frame]) SendRaw(piece);
    }

    public void SendRaw(byte[] bytes)
    {
        try
        {
            socket.Send(bytes);
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            // The fault goes no further, so a push to a lost client does not break the caller's
            // work.
            Close();
        }
    }

    /// <summary>What has been sent still arrives.</summary>
    public void Close()
    {
        try
        {
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            // It is closed already.
        }
    }

    /// <summary>Returns when the client has gone, or has sent what makes no sense.</summary>
    internal void ReceiveAll(Action<byte[]> deliver)
    {
        // One for the whole connection, since a read may end in the middle of a frame.
        var frames = new DataToken();
        byte[] buffer = new byte[BufferLength];
        try
        {
            while (socket.Receive(buffer) is > 0 and var count) frames.Feed(buffer.AsSpan(0, count), deliver);
        }
        catch (Exception fault)
        {
            // Faults thrown by the callback arrive here too, and end the connection with a
            // warning.
            if (fault is not SocketException) Log.Warning($"A client is dropped: {fault.Message}");
        }
        socket.Dispose();
    }
}
