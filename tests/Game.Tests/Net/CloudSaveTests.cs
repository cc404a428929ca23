using Lampshore.Server;
using Lampshore.Tests.Save;

namespace Lampshore.Tests.Net;

/// <summary>The save on the server, over real sockets.</summary>
public sealed class CloudSaveTests : SessionTest
{
    [Fact]
    public void AnotherDeviceGetsTheSameSaveAndTheOfflineOneIsLeftAlone()
    {
        // Plays offline first, to have a local save that the online play below must not overwrite.
        Restart();
        Save.AddCoin(123);
        int offlineCoins = Account.coin;
        RestartOnline();

        Enter();
        Assert.Equal(SaveData.CloudNames.Order(), Stored.Entities.Select(entity => entity.Name).Order());
        ScriptedLife.Play(0, 150);
        Account.ForgetPreviousValues();
        string[] played = Tables();

        Restart(); // at once: what is pending leaves as the program ends
        Assert.Equal(offlineCoins, Account.coin);
        RestartOnline(otherDevice: true);
        BeginLogin();
        string[]? restored = null;
        // Replaces the usual entry by a bare restore and takes the tables the moment it is done,
        // before entering the game could change them.
        ClientCommand.EnterGameAct = () => NetManager.LoadSave(then: () => restored = Tables());
        Await(() => restored != null);
        // Both lists follow the same names in the same order, so pairing by position compares like
        // with like and leaves no table out.
        Assert.All(played.Zip(restored!), table => Assert.Equal(table.First, table.Second));
    }

    [Fact]
    public void TrainingSlotsAndTheHeroAtWorkAreOnTheServerToo()
    {
        Enter();
        int hero = Save.cardsaves[0].ID;
        Save.AddTrainSave(1);
        Save.AddTrainSave(2);
        AwaitServer();
        Save.SetTrainHero(2, hero);
        AwaitServer();

        RestartOnline(otherDevice: true);
        Enter();
        Assert.Equal([(1, 0), (2, hero)], Save.trainHeroSave.Select(slot => (slot.id, slot.heroid)));
        Assert.NotEqual(TrainSave.NotTraining, Save.GetTrainSave(2)!.traintime);

        // The slots are still in memory from the first account; an empty list shows that the
        // second does not inherit them.
        NetManager.BacktoStart();
        Enter("P_other");
        Assert.Empty(Save.trainHeroSave);
    }

    [Fact]
    public void ChangesOfOneFrameTravelTogetherAndRecordsAreNotWaitedFor()
    {
        EnterHub();
        // Two changes before the next frame make one call, as both touch the same table.
        Save.AddCoin(1);
        Save.AddCoin(2);
        AwaitServer();
        Assert.Equal(Account.coin, StoredCoins);
        Assert.Equal(["GameEntityUpdated"], TakeCalls());

        // Spending diamonds sends a record, and the material is a second table beside the account,
        // hence the call for several tables.
        Save.AddDiamond(10);
        Assert.True(GameManager.IsMoneyEnough(MoneyVo.Diamond, 10, act: true, tip: false, useway: "powershop"));
        Save.UpdateMaterialSaveCount(85, 1);
        AwaitServer();
        Assert.Equal(["BehaviorRecord", "GameEntityUpdatedS"], TakeCalls());
    }

    [Theory]
    [InlineData("Hero", "[{\"ID\":1")]
    [InlineData("Hero", "[null]")]
    [InlineData("Account", "")]
    [InlineData("Account", "null")]
    [InlineData("NewComerSave", "{}")]
    public void ADamagedTableStopsTheEntryAndNothingIsUploaded(string table, string content)
    {
        Enter();
        RestartOnline();
        StoredTable(table).Content = content;
        // A missing table would normally be created on entry. Taking one away makes the final
        // comparison also prove that the entry stopped before creating anything.
        Stored.Entities.Remove(StoredTable("Task"));
        string[] before = StoredSave();

        BeginLogin();
        Await(Ui.ContainNoticePanel);
        // Changes the save while the dialog is open; this must not be uploaded over the damaged
        // one.
        Save.AddCoin(1);
        Answer("服务器上的存档无法读取\n存档未被改动，请稍后再试");

        Assert.Contains(table, Assert.Single(TakeLog()));
        Assert.False(NetManager.IsLogin());
        Assert.Equal(before, StoredSave());
    }

    [Fact]
    public void ASaveThatFailsHalfwayIsLeftAloneAndTheNextCharacterHasNothingOfIt()
    {
        Enter();
        int coins = Account.coin;
        Save.AddCoin(500);
        RestartOnline();
        // Valid JSON with a null where a list belongs, unlike the broken text of the test before.
        // The 500 coins would betray a half-restored save: the new character must have the
        // starting amount.
        StoredTable("SceneBoxState").Content = """[{"id":1,"boxrewardstate":null}]""";
        string[] before = StoredSave();

        BeginLogin();
        Answer("服务器上的存档无法读取\n存档未被改动，请稍后再试");
        Assert.Single(TakeLog());
        Assert.Equal(before, StoredSave());
        Enter("P_other");
        Assert.Equal(coins, Account.coin);
    }

    [Fact]
    public void BeforeTheRestoreTheBlankSaveNeverReachesTheServer()
    {
        Enter();
        Save.AddCoin(500);
        RestartOnline();
        string[] before = StoredSave();

        BeginLogin();
        // Without this action the login completes but nothing is restored, so the changes below
        // fall on a blank save. Uploading them would wipe out the stored 500 coins.
        ClientCommand.EnterGameAct = null!;
        Await(NetManager.IsLogin);
        Save.SetUID("another");
        Save.AddCoin(1);
        AwaitServer();
        Assert.Equal(before, StoredSave());
    }

    [Fact]
    public void TheVisitorsIdOutlastsAnotherAccountsSave()
    {
        Enter();
        RestartOnline(otherDevice: true);
        // This id belongs to the device. Entering loads a save with another id, and the change of
        // name then makes the client save; the restart shows which id was kept locally.
        Save.SetUID("visitor");
        Enter();
        Save.SetNickName("小满");

        RestartOnline();
        Assert.Equal("visitor", Account.uid);
    }

    [Fact]
    public void ANewCharacterDoesNotStartWithTheSaveOfTheLoginBefore()
    {
        Enter();
        int coins = Account.coin;
        Save.AddCoin(500);
        AwaitServer();
        NetManager.Disconnect();

        Enter("P_other");
        // StoredCoins still reads the first character, which has the extra 500, while the account
        // in play has the starting amount.
        Assert.Equal((coins, coins + 500), (Account.coin, StoredCoins));
    }

    [Fact]
    public void WhatALostLinkHasNotSentIsNotSentByTheNextLogin()
    {
        Enter();
        int coins = StoredCoins;
        Save.AddCoin(500);
        // Cuts the link in the frame of the change, before it could leave. The calls so far are
        // then discarded, so the last check sees those of the second login alone.
        NetManager.Disconnect();
        TakeCalls();

        Enter();
        Assert.Equal((coins, coins), (Account.coin, StoredCoins));
        Assert.DoesNotContain("GameEntityCreated", TakeCalls());
    }

    [Fact]
    public void AMailsRewardsAreStoredBeforeTheMailIsTaken()
    {
        EnterHub();
        var mail = Server.SendMail(Stored.Id, "礼物", "", new Reward(RewardType.Coin, 0, 5));
        // The mail is claimed before the coins are added, yet the update must be sent first. In
        // the other order, a link lost in between would leave the mail taken and its reward
        // unsaved.
        NetManager.Session!.ReceiveMail(new() { Id = mail.Id });
        Save.AddCoin(5);
        AwaitServer();
        Assert.Equal(["GameEntityUpdated", "ReceiveMail"], TakeCalls());
    }

    [Fact]
    public void ATableThatWasCreatedTwiceIsKeptUnderItsLaterId()
    {
        Holding = "GameEntityCreated";
        BeginLogin();
        WaitInVain();
        Answer(Retry);
        // The retry has left two requests to create the same table. One is answered now, which is
        // enough to enter and to store the 70 coins.
        Await(() => HeldCalls == 2);
        Holding = null;
        AnswerOldest();
        Await(NetManager.IsEnterMain);
        Save.AddCoin(70);
        AwaitServer();
        int coins = Account.coin;

        // The late reply brings a second table with a later id, and the client has to write its
        // current coins there. The surplus table stays, hence the one extra entity, and the next
        // login must still find the right coins.
        AnswerOldest();
        Await(() => StoredCoins == coins);
        RestartOnline();
        Enter();
        Assert.Equal((SaveData.CloudNames.Count + 1, coins), (Stored.Entities.Count, Account.coin));
    }

    [Fact]
    public void AFloodOfChangesEndsTheSessionButLosesNone()
    {
        EnterHub();
        // Waiting after each coin gives every change a call of its own. The login is checked
        // before each one, so the session must outlast 51 changes and end with the 52nd, which is
        // still stored.
        for (int change = 1; change <= 52; change++)
        {
            Assert.True(NetManager.IsLogin());
            Save.AddCoin(1);
            AwaitServer();
        }

        Assert.Equal(Account.coin, StoredCoins);
        Answer("网络发生异常情况,确认后返回登录界面");
        Assert.Equal(["消息发送次数过于频繁 强制退出"], TakeLog());
        AssertBackAtTheTitle();
    }

    [Fact]
    public void APlayerWhoSummonsAsFastAsTheMouseClicksIsNoFlood()
    {
        // More summons than the 52 changes that end a session in the flood test, made in about six
        // seconds.
        const int Summons = 60;
        EnterHub();
        var match = BattleManager.GetInstance();
        match.StartRankBattle(BattleType.BattleRank, 5);
        match.isAI = false;
        Await(() => BattleScreen.Current.IsOfferOpen && match.aiCanHandle);
        match.timeCounting = 3599;
        BattleField.mine.AddCoin(1000, refreshCoin: true);
        var summon = Front.gcom.Child("CallBtn");
        for (int left = Summons; left > 0; left--)
        {
            Click(summon);
            Host.Run(.1f);
        }
        Assert.Equal((Summons, true), (match.cardRefreshCount, NetManager.IsEnterMain()));
    }

    [Fact]
    public void LeavingTheAccountFirstSendsWhatHasChanged()
    {
        EnterHub();
        Save.AddCoin(9);
        int coins = Account.coin;
        // No wait comes before this: leaving by this way must send the pending coins itself,
        // whereas a plain Disconnect drops them.
        NetManager.BacktoStart();
        AssertBackAtTheTitle();
        Assert.Equal(coins, StoredCoins);
    }

    [Fact]
    public void TheStandInRemembersItsKeysCharactersAndMailAcrossItsRestart()
    {
        string file = Path.Join(Host.UserFolder, "state.json");
        string key;
        // The block disposes the first server before the second opens the same file. Its payment
        // has to survive both as the character's total of 1000 and as a mail with the award.
        using (var first = new StandInServer(file))
        {
            first.State.Characters.Add(new() { Id = 1, Entities = { new() { Id = 2, Name = "Hero", Content = "[]" } } });
            Assert.True(first.Pay(1, productId: 2));
            key = first.State.AccessKey;
        }

        using var second = new StandInServer(file);
        var character = Assert.Single(second.State.Characters);
        Assert.Equal((key, "[]", 1000), (second.State.AccessKey, character.Entities[0].Content, character.Describe().Totalpay));
        Assert.Equal("""[{"ClassName":"FullAward","Type":2,"TypeID":0,"Count":100}]""", character.Mails[0].AwardString);
    }

    static string[] Tables() => [.. NetManager.namelist.Select(Save.GetJsonByName)];
}
