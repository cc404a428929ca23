namespace Lampshore.Engine.Ui;

/// <summary>Carries the transitions of its component on. Only components that have played one have it.</summary>
sealed class TransitionPlayer : Component
{
    readonly List<Transition> transitions = [];

    public void Carry(Transition transition)
    {
        if (!transitions.Contains(transition)) transitions.Add(transition);
    }

    protected override void Update()
    {
        for (int i = 0; i < transitions.Count; i++) transitions[i].Advance();
    }

    protected override void OnDeactivated()
    {
        for (int i = 0; i < transitions.Count; i++) transitions[i].Interrupt();
    }
}
