/*
 * Drives the compendium from the main menu as a player does, and some panels directly through
 * their GetInstance. OpenVolume prepares a veteran, opens the hub and follows the cover to a
 * volume; LeafThrough then focuses its buttons in turn and runs the test's check. The checks read
 * what the focused button shows, so focus has to move before them.
 */
using Lampshore.Engine.Ui;
using Lampshore.Tests.Cards;

namespace Lampshore.Tests.Bag;

public sealed class CompendiumTests : CardTest
{
    /// <summary>
    /// The limit is inclusive: with 20 stages a monster whose ChallengeUnLock is 20 shows its name,
    /// and one with 21 shows "???".
    /// </summary>
    [Theory]
    [InlineData(20)]
    [InlineData(100)]
    public void Every_monster_has_its_page_and_keeps_its_name_until_it_is_met(int stages)
    {
        var book = Assert.IsType<MonsterDicPanel>(OpenVolume("monsterDicBtn", stages));
        var seen = new HashSet<MonsterInfo>();
        LeafThrough(book, () =>
        {
            var monster = book.Shown;
            seen.Add(monster);
            Assert.Equal(monster.ChallengeUnLock <= stages ? monster.name : "???", TextOf(book, "detailName"));
            if (monster.boss) Still($"monster-{stages}-{monster.id}");
        });
        // The set ignores a monster shown by two buttons, so a missing page cannot be made up for
        // by a repeated one.
        Assert.Equal(Data.monsterList.Count(monster => monster.canuse && monster.quality != Quality.Rainbow), seen.Count);
    }

    [Fact]
    public void Every_piece_of_equipment_shows_its_family()
    {
        var book = Assert.IsType<EquipDetailPanel>(OpenVolume("equipDicBtn", stages: 20));
        LeafThrough(book, () =>
        {
            var family = Data.GetLocalEquipByDifId(book.Shown.difId);
            Assert.Contains(book.Shown.name, Enumerable.Range(0, 3).Select(slot => TextOf(book, $"variant{slot}.name")));
            // The third slot bears this text just when the family has one member; with two or more
            // it must show something else.
            Assert.Equal(family.Count == 1, TextOf(book, "variant2.des") == "未开放");
            if (book.Shown.name == "捡到钱包") Assert.EndsWith("立即获得3点能量。", TextOf(book, "variant0.attribute"));
        });
        Still("equipment-last");
    }

    [Fact]
    public void The_screens_that_nothing_opens_still_work()
    {
        Veteran();
        OpenHub();
        var browser = AllCardPanel.GetInstance();
        browser.Show(true);
        browser.pagonclick((int)Card.GetInfo().vocation);
        Choose(browser.cards.First(card => !card.havecard).gcom);
        Assert.Same(browser, Front);
        Choose(browser.cards.Single(card => card.id == Starter).gcom);
        Assert.IsType<CardDetailPanel>(Front);
        BackTo(MainMenu.Current);

        // Kept as actions so that each dialog opens only after a single Return has closed the one
        // before.
        Action[] dialogs =
        [
            () => BagDetailPanel.GetInstance().Open(new(RewardType.RageDrug, 0, 3)),
            () => UnlockSkAndTaPanel.GetInstance().Refresh(action: null),
            .. Enumerable.Range(1, 3).Select<int, Action>(star => () => CardSkillDesPanel.GetInstance().Open(star, Card.GetInfo())),
        ];
        foreach (var open in dialogs)
        {
            open();
            Assert.NotSame(MainMenu.Current, Front);
            Keys(Key.Return);
            Assert.Same(MainMenu.Current, Front);
        }
    }

    GPanelBase OpenVolume(string cover, int stages)
    {
        Veteran(stages);
        OpenHub();
        Choose(MainMenu.Current.ButtonOf(MainMenu.Entries.Compendium));
        Choose(Front.gcom.Child(cover));
        return Front;
    }

    /// <summary>
    /// Distinct skips buttons that the control lists more than once. The layout is searched for
    /// flaws at every stop.
    /// </summary>
    void LeafThrough(GPanelBase book, Action check)
    {
        foreach (var button in book.control.buttons.Distinct())
        {
            MoveTo(button.gobj);
            Assert.Empty(Flaws.Of(book.gcom));
            check();
        }
    }
}
