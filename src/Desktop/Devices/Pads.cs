/*
 * Merges the connected pads and joysticks into one set of axes and buttons for Input.Feed. Handle
 * opens and closes devices as they come and go, and notes button presses; Poll then reads each
 * open device, adds the states up and reports what differs from the previous poll. Handle
 * therefore has to see the waiting events before Poll runs. Devices that SDL knows as game pads
 * are read by named controls, others by raw axis, hat and button numbers.
 */
using System.Numerics;

namespace Lampshore.Desktop;

/// <summary>Game pads and joysticks, plugged in and out at any time. All of them act as one.</summary>
sealed unsafe class Pads : IDisposable
{
    /// <summary>
    /// A share of full tilt, measured on the stick's length: (.3, .2) is about .36 long and counts
    /// as nothing, while (.5, .3) passes and becomes (.5, 0).
    /// </summary>
    const float DeadZone = .4f;
    const int Buttons = 11; // on a known pad the direction buttons follow, and those are axes to the game

    /// <summary>What a device says at one moment; y runs down.</summary>
    readonly record struct State(Vector2 Stick, Vector2 Cross, int Held);

    /// <summary>
    /// The joystick of each open device, also where it was opened as a pad. Kept as nint, since a
    /// pointer cannot be a type argument.
    /// </summary>
    readonly Dictionary<SDL_JoystickID, nint> plugged = [];
    /// <summary>
    /// Bit n stands for Key.Joystick0 + n. The first holds what the last poll saw, the second the
    /// presses that came since.
    /// </summary>
    int held, tapped;

    public Pads()
    {
        // A failure is only logged; with nothing plugged, Poll reports centred axes.
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD)) Log.Warning($"Pads cannot be used here ({SDL_GetError()})");
    }

    public void Handle(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_JOYSTICK_ADDED:
                Open(happened.jdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_JOYSTICK_REMOVED:
                Close(happened.jdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN: // may be up again by the time of the poll
                // A press and release between two polls still counts: this poll reports the press,
                // the next one the release.
                tapped |= 1 << happened.gbutton.button;
                break;
        }
    }

    /// <summary>Reports the state after the events were taken. Pulling a plug so lets go of all that was held.</summary>
    public void Poll()
    {
        var all = new State { Held = tapped };
        foreach (var (id, joystick) in plugged)
        {
            // Null for a device that was opened as a plain joystick, which selects the raw
            // reading.
            var pad = SDL_GetGamepadFromID(id);
            var one = pad != null ? Read(pad) : Read((SDL_Joystick*)joystick);
            // Each stick is settled before the sum, so the slack of several cannot add up to a
            // movement. Opposite pushes on two devices cancel out.
            all = new(all.Stick + Settle(one.Stick), all.Cross + one.Cross, all.Held | one.Held);
        }
        Input.Feed.SetAxis(Axis.Axis1, all.Stick.X);
        // State's y runs down, and this axis gets it turned round; the cross below keeps its sign.
        Input.Feed.SetAxis(Axis.Axis2, -all.Stick.Y);
        Input.Feed.SetAxis(Axis.Axis5, all.Cross.X);
        Input.Feed.SetAxis(Axis.Axis6, all.Cross.Y);
        for (int button = 0; button < Buttons; button++)
        {
            int bit = 1 << button;
            // Only changes are reported. From held 01 to 11, just button 1 is pressed; a button
            // held on two pads is released when both have let go.
            if ((all.Held & ~held & bit) != 0) Input.Feed.Press(Key.Joystick0 + button);
            if ((held & ~all.Held & bit) != 0) Input.Feed.Release(Key.Joystick0 + button);
        }
        held = all.Held;
        tapped = 0;
    }

    public void Dispose()
    {
        // The keys are copied because Close removes entries from the dictionary. Devices are
        // closed before their subsystem ends.
        foreach (var id in plugged.Keys.ToList()) Close(id);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

    /// <summary>A thumb never pushes straight: only the stronger direction counts, and only beyond the stick's slack.</summary>
    static Vector2 Settle(Vector2 stick) =>
        stick.Length() < DeadZone ? Vector2.Zero : Math.Abs(stick.X) > Math.Abs(stick.Y) ? new(stick.X, 0) : new(0, stick.Y);

    static State Read(SDL_Gamepad* pad)
    {
        // As numbers, opposite directions pressed together subtract to zero.
        int Down(SDL_GamepadButton button) => SDL_GetGamepadButton(pad, button) ? 1 : 0;
        float Tilt(SDL_GamepadAxis axis) => SDL_GetGamepadAxis(pad, axis) / (float)short.MaxValue;
        int buttons = 0;
        for (int button = 0; button < Buttons; button++) buttons |= Down((SDL_GamepadButton)button) << button;
        return new(
            new(Tilt(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX), Tilt(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY)),
            new(Down(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT) - Down(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT),
                Down(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN) - Down(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP)),
            buttons);
    }

    static State Read(SDL_Joystick* joystick)
    {
        // A hat can point two ways at once: right and up give (1, -1).
        uint hat = SDL_GetJoystickHat(joystick, 0);
        int Towards(uint direction) => (hat & direction) != 0 ? 1 : 0;
        int buttons = 0;
        for (int button = 0; button < Buttons; button++) buttons |= SDL_GetJoystickButton(joystick, button) ? 1 << button : 0;
        return new(
            new Vector2(SDL_GetJoystickAxis(joystick, 0), SDL_GetJoystickAxis(joystick, 1)) / short.MaxValue,
            new(Towards(SDL_HAT_RIGHT) - Towards(SDL_HAT_LEFT), Towards(SDL_HAT_DOWN) - Towards(SDL_HAT_UP)),
            buttons);
    }

    void Open(SDL_JoystickID id)
    {
        // A pad is opened as such, then its joystick is taken, so that both kinds fit in one
        // dictionary.
        var joystick = SDL_IsGamepad(id) ? SDL_GetGamepadJoystick(SDL_OpenGamepad(id)) : SDL_OpenJoystick(id);
        if (joystick == null)
        {
            Log.Warning($"The pad '{SDL_GetJoystickNameForID(id)}' cannot be used ({SDL_GetError()})");
            return;
        }
        plugged[id] = (nint)joystick;
        Log.Info($"Pad plugged in: {SDL_GetJoystickName(joystick)}");
    }

    void Close(SDL_JoystickID id)
    {
        // A device that could not be opened has no entry, and its removal ends here.
        if (!plugged.Remove(id, out nint joystick)) return;
        var pad = SDL_GetGamepadFromID(id);
        // Closing the pad also closes the joystick that belongs to it.
        if (pad != null) SDL_CloseGamepad(pad);
        else SDL_CloseJoystick((SDL_Joystick*)joystick);
    }
}
