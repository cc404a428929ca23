namespace Lampshore.Game;

/// <summary>One participant in the list at the side of the battle. A click shows its field.</summary>
public sealed class OtherStatusUI : GPanelBase
{
    const int DeadlyBlow = 10000;

    public BattleField field;

    UiComponent otherStatusBtn;

    public bool IsNarrow
    {
        get => GetController("form").IsOn;
        set => GetController("form").IsOn = value;
    }

    /// <summary>The page that says where a field stands in its round.</summary>
    public static string PhaseOf(BattleField field) => field.progress switch
    {
        _ when field.hp <= 0 => "out",
        RoundProgress.PREPARE => "prepare",
        RoundProgress.READY => "ready",
        // Until the round is settled, the streak says how the one before it has ended.
        RoundProgress.FIGHTEND3 => field.serialwincount > 0 ? "won" : "lost",
        _ => "fight",
    };

    public override void Init(UiComponent component)
    {
        base.Init(component);
        otherStatusBtn = Bind("otherStatusBtn", OnClick);
        if (BattlePanel.IsForDevelopers) Bind("deadBtn", CauseDeath);
        GetController("c6").Page = BattlePanel.IsForDevelopers ? "test" : "plain";
    }

    public void Refresh(BattleField bf)
    {
        field = bf;
        otherStatusBtn.Title = bf.player.playername;
        BattlePanel.ShowHead(otherStatusBtn.Component("head"), $"{bf.player.chessplayer}");
        RefreshChosen();
        if (bf == BattleField.current) otherStatusBtn.Transition("t1").Play();
        Refresh();
    }

    public void Refresh()
    {
        gcom.Text("hp").Text = $"{Math.Max(field.hp, 0)}";
        otherStatusBtn.Child("n53").FillAmount = otherStatusBtn.Child("n51").FillAmount = field.GetHpPercent();
        GetController("c1").Page = PhaseOf(field);
        GetController("c2").Page = field.isSelf() || field.hp <= 0 ? "own" : "other";
    }

    public void RefreshChosen() => GetController("c4").Page = field == BattleField.current ? "viewed" : "no";

    public void OnClick() => BattlePanel.Existing.LookAt(field);

    /// <summary>For testers: the participant loses this fight, and with it all its health.</summary>
    void CauseDeath()
    {
        if (field.progress != RoundProgress.FIGHTING2) return;
        BattleManager.GetInstance().shipLoseEffect = true;
        var victims = field.GetAllMyHeroes(checkDead: true).FindAll(unit => unit.canMove);
        foreach (var unit in victims)
        {
            unit.skeleton.Enabled = true;
            unit.LoseHp(DeadlyBlow, percent: true, null);
        }
        if (victims.Count > 0) field.hp = 0;
    }
}
