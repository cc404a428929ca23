/*
 * Checks the serializer, the frame splitter, the call proxies, the invoker and the login
 * credentials against bytes and results written in the tests, with no game or server running.
 * Bytes and Hex convert between that hex and messages, so many tests are one comparison or one
 * expected exception. The class is itself the caller given to the proxies and notes their calls in
 * sent, which starts empty because xUnit makes a new instance for each test.
 */
namespace Lampshore.Tests.Net;

/// <summary>The bytes on the wire, written out by hand: a server that shares our encoder would prove nothing about them.</summary>
public sealed class ProtocolTests : IGameServiceMethodCaller
{
    /// <summary>
    /// Sorted by name because reflection promises no order, and the random test pairs its seeded
    /// bytes with a type by index.
    /// </summary>
    static readonly Type[] messages = [.. typeof(Message).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ProtoObject)))
        .Where(type => !type.IsAbstract).OrderBy(type => type.Name)];

    /// <summary>
    /// A header is the field number times 8 plus the form: 15 is 2 * 8 + 5, a byte array in field
    /// 2, and its length follows. A nested message opens with form 6 and closes with form 7, as 1E
    /// and 1F do for field 3. A null array is left out, but an empty one is written as 15 00. As a
    /// variant, -1 takes five bytes in Method and ten in IdMessage.Id.
    /// </summary>
    static readonly (ProtoObject Message, string Hex)[] examples =
    [
        (new Message { Method = 1, Argument = [10, 11, 12] }, "08 01 15 03 0A 0B 0C"),
        (new Message { Method = -1, Argument = [] }, "08 FF FF FF FF 0F 15 00"),
        (new Message { Argument = null! }, "08 00"),
        (new IdMessage { Id = -1 }, "08 FF FF FF FF FF FF FF FF FF 01"),
        (new StringMessage { Value = "abc" }, "0C 03 61 62 63"),
        (new RecordRequest { ActionType = "棋", ActionValue = "" }, "0C 03 E6 A3 8B 14 00"),
        (new EntityUpdateRequest(), ""),
        (new LoginRequest { GameId = 3 }, "10 00 20 03"),
        (new LoginRequest { Version = 1, IsVisitor = false, Name = "a" }, "0C 01 61 10 00 20 00 28 00 38 01"),
        (new EndpointData { Port = 65_535 }, "10 FF FF 03"),
        (new MailData(), "08 00"),
        (new MailData { Status = MailStatus.None }, "08 00 28 00"),
        (new CheckGiftResponse { Status = GiftStatus.COFERROR }, "08 FB 03"),
        (new UserData { PayMoneyOfMonth = 2 }, "10 02"),
        (new BattlePositionData { Character = new() { ID = 5 } }, "08 00 1E 08 05 1F"),
        (new EnterGameResponse { Success = true, GameEntities = { new() { Id = 7 }, new() { Id = 8 } } },
            "08 01 18 00 26 08 07 27 26 08 08 27"),
    ];

    readonly List<string> sent = [];

    [Fact]
    public void MessagesAreTheseBytes() => Assert.All(examples, example =>
    {
        Assert.Equal(example.Hex, Hex(example.Message));
        Assert.Equal(example.Hex, Hex(ProtoSerializer.Deserialize(example.Message.GetType(), Bytes(example.Hex))));
    });

    /// <summary>
    /// Of the two method values in the third row the later one, 1, counts. In the fourth, form 2
    /// carries four bytes, low byte first, so 01 01 00 00 is 257. The IdMessage row puts an unknown
    /// field 9 with a group nested inside it, and field 2 in several forms, before the known 08 05.
    /// </summary>
    [Theory]
    [InlineData(typeof(SaveToResponse), "08 02", """{"IsCompleted":false}""")]
    [InlineData(typeof(LoginResponse), "08 6C", """{"ErrCode":108}""")]
    [InlineData(typeof(Message), "15 03 0A 0B 0C 08 02 08 01", """{"Method":1,"Argument":[10,11,12]}""")]
    [InlineData(typeof(Message), "0A 01 01 00 00", """{"Method":257}""")]
    [InlineData(typeof(IdMessage), "4E 0E 14 01 61 0F 4F 11 01 02 12 01 02 03 04 13 01 02 03 04 05 06 07 08 15 00 08 05", """{"Id":5}""")]
    [InlineData(typeof(GameLoginResponse), "16 08 03 10 01 17 16 08 01 17", """{"GameRule":{"MaxCharacterCount":1}}""")]
    [InlineData(typeof(RandPlayerResponse), "0E 0C 00 0F 0E 0F", """{"Player":[{"Name":""},{}]}""")]
    [InlineData(typeof(MailData), "", "{}")]
    public void ReadersTakeAnyOrderAndSkipWhatTheyDoNotKnow(Type type, string hex, string text) =>
        Assert.Equal(text, ProtoSerializer.Deserialize(type, Bytes(hex)).ToString());

    /// <summary>
    /// Assert.Throws wants exactly this type, not one derived from it. A value that does not fit
    /// its member overflows: AC 02 is 44 + 2 * 128 = 300, and 80 80 04 is 65,536, one more than the
    /// highest port. The last three rows close a group that is not open, close field 2 as field 3,
    /// and leave a group open.
    /// </summary>
    [Theory]
    [InlineData(typeof(Message), "08 FF FF FF FF FF FF FF FF FF 01", typeof(EndOfStreamException))]
    [InlineData(typeof(IdMessage), "08 FF FF FF FF FF FF FF FF FF 02", typeof(EndOfStreamException))]
    [InlineData(typeof(IdMessage), "08 80", typeof(EndOfStreamException))]
    [InlineData(typeof(StringMessage), "0C FF FF FF FF 07 61", typeof(EndOfStreamException))]
    [InlineData(typeof(StringMessage), "0C 80 80 80 80 08", typeof(OverflowException))]
    [InlineData(typeof(MailData), "28 AC 02", typeof(OverflowException))]
    [InlineData(typeof(EndpointData), "10 80 80 04", typeof(OverflowException))]
    [InlineData(typeof(StringMessage), "08 01", typeof(InvalidOperationException))]
    [InlineData(typeof(IdMessage), "0F", typeof(InvalidOperationException))]
    [InlineData(typeof(IdMessage), "16 1F", typeof(InvalidOperationException))]
    [InlineData(typeof(EntityUpdateRequest), "0E 08 01", typeof(InvalidOperationException))]
    public void DamagedBytesAreRefused(Type type, string hex, Type fault) =>
        Assert.Throws(fault, () => ProtoSerializer.Deserialize(type, Bytes(hex)));

    [Fact]
    public void AnOptionalNumberTellsZeroFromNone()
    {
        // 28 is the header of field 5, the status, so an explicit zero counts as given; 30 belongs
        // to field 6 and leaves the status unset.
        Assert.True(ProtoSerializer.Deserialize<MailData>(Bytes("08 00 28 00")).HasStatus);
        Assert.False(ProtoSerializer.Deserialize<MailData>(Bytes("08 00 30 00")).HasStatus);
    }

    [Theory]
    [InlineData(WireType.Variant)]
    [InlineData(WireType.Fixed16)]
    public void NarrowValuesComeBackWithTheirSigns(WireType form)
    {
        using var writer = new ProtoWriter();
        writer.WriteFieldHeader(1, form);
        writer.WriteInt16(-2);
        writer.WriteFieldHeader(2, form);
        // U+FF0C lies above the signed 16-bit range, so a sign wrongly extended would show.
        writer.WriteChar('，');
        writer.WriteFieldHeader(3, WireType.Variant);
        writer.WriteSByte(-3);

        var reader = new ProtoReader(writer.ToArray());
        reader.TryReadFieldHeader(out _);
        Assert.Equal(-2, reader.ReadInt16());
        reader.TryReadFieldHeader(out _);
        Assert.Equal('，', reader.ReadChar());
        reader.TryReadFieldHeader(out _);
        Assert.Equal(-3, reader.ReadSByte());
    }

    [Fact]
    public void WaitingCallsAreBoundedInTheirBytesTogether()
    {
        var waiting = new WaitingCalls();
        var large = new Message { Argument = new byte[1 << 20] };
        // Fills the queue with arguments of 1 MiB each. The same object counts every time it is
        // queued, and taking one out must give its bytes back, or the last Enqueue would throw
        // too.
        for (int megabyte = 0; megabyte < WaitingCalls.MostBytes >> 20; megabyte++) waiting.Enqueue(large);
        Assert.Throws<InvalidDataException>(() => waiting.Enqueue(large));
        waiting.TryDequeue(out _);
        waiting.Enqueue(large);
    }

    /// <summary>
    /// 4E repeated nests groups a million deep; a reader that overflowed the stack would end the
    /// whole test run, because .NET cannot catch that. 0E 0F closes each group at once, so the
    /// groups lie side by side instead.
    /// </summary>
    [Theory]
    [InlineData("4E")]
    [InlineData("0E 0F")]
    public void EndlessGroupsNeitherOverflowTheStackNorFillTheMemory(string group)
    {
        byte[] bytes = [.. Enumerable.Repeat(Bytes(group), 1_000_000).SelectMany(one => one)];
        Assert.Throws<InvalidOperationException>(() => ProtoSerializer.Deserialize<EntityUpdateRequest>(bytes));
    }

    [Fact]
    public void RandomBytesAreAMessageOrARefusalAndCostLittleMemory()
    {
        const int Rounds = 30_000, MostBytesAllocated = 64 << 10;
        var random = new Random(1);
        byte[] likely = Bytes("00 01 02 08 0C 0E 0F 10 14 15 16 17 1C 1E 1F 26 27 7F 80 FF");
        foreach (var type in messages) ProtoSerializer.Deserialize(type, []).ToString(); // their field tables are made once
        int accepted = 0;

        for (int round = 0; round < Rounds; round++)
        {
            // One to 23 bytes, as the upper bound is exclusive. Odd rounds keep these picks, even
            // rounds overwrite them with arbitrary bytes.
            byte[] bytes = random.GetItems(likely, random.Next(1, 24));
            if (round % 2 == 0) random.NextBytes(bytes);
            // Halving the round gives each type both kinds of bytes: rounds 0 and 1 go to the
            // first type, 2 and 3 to the second.
            var type = messages[round / 2 % messages.Length];
            long before = GC.GetAllocatedBytesForCurrentThread();
            var message = ReadOrNone(type, bytes);
            // The bound covers refusals too, so a few bytes that claim a huge length must not lead
            // to a buffer of that size.
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, MostBytesAllocated);
            if (message == null) continue;

            accepted++;
            // The input itself is no measure, since it may hold unknown fields or another order;
            // what was understood must survive a second trip.
            Assert.Equal(Hex(message), Hex(ProtoSerializer.Deserialize(type, ProtoSerializer.Serialize(message))));
        }
        // Keeps the test from passing on a reader that refuses nearly everything or accepts more
        // than half.
        Assert.InRange(accepted, 100, Rounds / 2);
    }

    [Fact]
    public void TheWriterTakesOneFittingValueAHeader()
    {
        using var writer = new ProtoWriter();
        writer.WriteFieldHeader(1, WireType.Variant);
        // Both refused calls must leave the first header waiting, because WriteSingle completes it
        // afterwards.
        Assert.Throws<InvalidOperationException>(() => writer.WriteString("a"));
        Assert.Throws<InvalidOperationException>(() => writer.WriteFieldHeader(2, WireType.Variant));
        writer.WriteSingle(1);
        writer.WriteFieldHeader(2, WireType.Fixed64);
        writer.WriteDouble(-2);

        // A float goes into a variant by its bits: 1 is 3F800000, which in groups of seven bits
        // from the low end is 00 00 00 7C 03, with the high bit set on all but the last.
        Assert.Equal(Bytes("08 80 80 80 FC 03 13 00 00 00 00 00 00 00 C0"), writer.ToArray());
        var reader = new ProtoReader(writer.ToArray());
        reader.TryReadFieldHeader(out _);
        Assert.Equal(1, reader.ReadSingle());
        reader.TryReadFieldHeader(out _);
        Assert.Equal(-2, reader.ReadDouble());
    }

    [Fact]
    public void AProxySendsTheMethodsIdAndItsArgument()
    {
        var server = GameServerServiceProxy.Over(this);
        server.ReceiveAllMail();
        server.BehaviorRecord(new());
        server.GetMails(new() { Count = 50 });
        BattleServerCommandProxy.Over(this).Attack(new());

        // ReceiveAllMail has no argument, so field 2 is missing; the empty record has no bytes but
        // is still sent, as 15 00. In the third call 10 32 is the count of 50.
        Assert.Equal(
            ["08 FD F3 AB AE 04", "08 C4 FD A1 80 08 15 00", "08 98 F7 E0 CB 01 15 04 08 00 10 32", "08 A6 E3 E3 DD 02 15 02 08 00"], sent);
    }

    [Fact]
    public void AnInvokerRefusesWhatIsNotItsService()
    {
        var invoker = new GameClientServiceMethodInvoker();
        var fault = Assert.Throws<InvalidOperationException>(() => invoker.Invoke(new ClientCommand(), 1021769117, []));
        Assert.Equal("service:ClientCommand method:1021769117 not found.", fault.Message);
        Assert.Equal("service is null.", Assert.Throws<InvalidOperationException>(() => invoker.Invoke(50532319, [])).Message);
        Assert.Throws<EndOfStreamException>(() => invoker.Invoke(new ClientCommand(), 50532319, null!));
        // FF alone is an unfinished header, so this exception shows that the call ended before its
        // argument was read.
        Assert.Throws<NotImplementedException>(() => invoker.Invoke(new ClientCommand(), -1895310956, [0xFF]));
    }

    [Fact]
    public void FramesComeOutWholeHoweverTheStreamIsCut()
    {
        var random = new Random(2);
        byte[][] bodies = [[1, 2, 3], [], random.GetItems<byte>([0, 255], 5000), [4], []];
        byte[] stream = [.. bodies.SelectMany(body => DataToken.Frame(body))];
        Assert.Equal(Bytes("03 00 00 00 01 02 03"), stream[..7]);

        // Size 1 cuts every length prefix apart, 2048 spreads the large body over three chunks,
        // and the full length brings all five frames in one call. A token keeps its partial frame
        // between calls, so each size gets a new one.
        foreach (int size in (int[])[1, 2, 3, 5, 7, 2048, stream.Length])
        {
            var token = new DataToken();
            var delivered = new List<byte[]>();
            foreach (byte[] chunk in stream.Chunk(size)) token.Feed(chunk, delivered.Add);
            Assert.Equal(bodies, delivered);
        }
    }

    /// <summary>
    /// Read as signed numbers, low byte first, these are -1 and 2,147,483,647. The four length
    /// bytes alone must bring the refusal.
    /// </summary>
    [Theory]
    [InlineData("FF FF FF FF")]
    [InlineData("FF FF FF 7F")]
    public void AnImpossibleFrameLengthIsNotAllocated(string prefix) =>
        Assert.Throws<InvalidDataException>(() => new DataToken().Feed(Bytes(prefix), _ => { }));

    [Fact]
    public void TheLoginTokenIsTheDigestOfTheSortedCharacters()
    {
        // "ba", "K-1" and 20 sort to "-012Kab".
        Assert.Equal(new Authorization("ba", 20, "18d7ce77a4be1601c9e893c06710c0fa"), new ClientCredentials("ba", "K-1").Create(20));
    }

    void IGameServiceMethodCaller.Invoke(object obj, int method, byte[]? bytes) =>
        sent.Add(Hex(new Message { Method = method, Argument = bytes }));

    static ISerializable? ReadOrNone(Type type, byte[] bytes)
    {
        try
        {
            return ProtoSerializer.Deserialize(type, bytes);
        }
        catch (Exception fault) when (ProtoSerializer.IsFault(fault))
        {
            return null;
        }
    }

    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    /// <summary>
    /// Gives capitals parted by single spaces, so expected hex has to be written that way.
    /// </summary>
    static string Hex(ISerializable message) => BitConverter.ToString(ProtoSerializer.Serialize(message)).Replace('-', ' ');
}
