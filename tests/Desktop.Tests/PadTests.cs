/*
 * Drives a virtual SDL joystick through Pads into the engine's Input, once as a gamepad and once
 * as a flight stick. A change to the device reaches Input only through Frame, so one precedes each
 * group of assertions.
 */
using SDL;
using static SDL.SDL3;

namespace Lampshore.Tests;

public sealed unsafe class PadTests : EngineTest
{
    readonly Pads pads = new();

    [Theory]
    [InlineData(SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD)]
    [InlineData(SDL_JoystickType.SDL_JOYSTICK_TYPE_FLIGHT_STICK)]
    public void A_device_plugged_in_while_the_game_runs_steers_it_until_it_is_pulled(SDL_JoystickType type)
    {
        var description = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc), type = (ushort)type, naxes = 2, nbuttons = 15, nhats = 1,
        };
        var id = SDL_AttachVirtualJoystick(&description);
        Frame();
        var device = SDL_GetJoystickFromID(id);

        // About -.15 of the axis's range of 32768, which must read as exactly 0.
        SDL_SetJoystickVirtualAxis(device, 1, -5000); // a worn stick at rest
        Frame();
        Assert.Equal(0, Input.Value(Axis.Axis2));

        // Sideways, 12000 is about .37 and must still read 0. SDL counts up as negative, so -30000
        // must arrive as about +.92.
        SDL_SetJoystickVirtualAxis(device, 0, 12000); // up, and a little to the right
        SDL_SetJoystickVirtualAxis(device, 1, -30000);
        SDL_SetJoystickVirtualButton(device, 0, true);
        if (SDL_IsGamepad(id)) SDL_SetJoystickVirtualButton(device, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN, true);
        else SDL_SetJoystickVirtualHat(device, 0, (byte)SDL_HAT_DOWN);
        Frame();
        Assert.Equal([Key.Joystick0], Input.PressedKeys);
        Assert.Equal(0, Input.Value(Axis.Axis1));
        Assert.True(Input.Value(Axis.Axis2) > .9f);
        Assert.True(Input.Value(Axis.Axis6) > .5f);

        // Button and stick are still held here, so pulling the device must itself release them.
        SDL_DetachVirtualJoystick(id);
        Frame();
        Assert.False(Input.Held(Key.Joystick0));
        Assert.Equal(0, Input.Value(Axis.Axis2));
    }

    void Frame()
    {
        // Events go first, so that Poll already knows of a device attached or detached since the
        // last frame.
        SDL_Event happened;
        while (SDL_PollEvent(&happened)) pads.Handle(happened);
        pads.Poll();
        Host.Step();
    }

    public override void Dispose()
    {
        pads.Dispose();
        base.Dispose();
    }
}
