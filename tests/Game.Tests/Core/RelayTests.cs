/*
 * Checks how a MonoComponent runs delayed actions and frame callbacks for the object it sits on.
 * The tests give it actions that write to the shared calls list, let Host move time on and then
 * compare the list, so that both what ran and its order count.
 */
namespace Lampshore.Tests.Core;

public class RelayTests : EngineTest
{
    readonly MonoComponent relay;
    readonly List<string> calls = [];

    // Not where the field is declared: that runs before the engine starts, in the last frame of the test before.
    public RelayTests() => relay = new SceneObject().Add<MonoComponent>();

    [Fact]
    public void WhatARelayRunsEndsWithItsObject()
    {
        relay.OnDestroyAct = () => calls.Add("destroyed");
        relay.RunDelayed(.05f, calls.Add, "soon");
        relay.RunDelayed(.2f, calls.Add, "too late");
        Host.Run(.1f);
        relay.Owner.Destroy();
        Host.Run(1);
        Assert.Equal(["soon", "destroyed"], calls);
    }

    [Fact]
    public void APauseHoldsGameTimeOnlyAndNothingRunsInsideTheCall()
    {
        TimeScale.Pause("test");
        relay.OnFixedUpdate = () => calls.Add("step");
        relay.RunDelayed(.1f, () => calls.Add("game"));
        relay.RunDelayedReal(.1f, () => calls.Add("real"));
        relay.StartDelayed(0, () => calls.Add("end of frame"));
        Assert.Empty(calls);
        Host.Run(1);
        Assert.Equal(["end of frame", "real"], calls);
    }

    [Fact]
    public void AFaultInOneActionSilencesNeitherTheOthersNorTheNextFrame()
    {
        relay.OnGUIAct = () => calls.Add("key");
        relay.OnUpdate = () => throw new InvalidOperationException();
        relay.OnUpdate += () => calls.Add("frame");
        Host.Press(Key.Up);
        // The press arrives once as a key but takes two frames, hence two "frame" entries. The
        // handler that throws comes first in both of them, hence two faults in the log.
        Assert.Equal(["key", "frame", "frame"], calls);
        Assert.Equal(2, TakeLog().Length);
    }
}
