using System.Numerics;
using Lampshore.Engine.Ui;

namespace Lampshore.Desktop;

/// <summary>The mouse, and the first finger on a touch screen, which the system reports as one.</summary>
sealed unsafe class Mouse(GameWindow window)
{
    /// <summary>None where the system has no such cursor. It goes with the window.</summary>
    readonly SDL_Cursor* hand = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);

    bool showsHand;

    /// <summary>The arrow turns into a hand over what can be clicked.</summary>
    public void FollowHover()
    {
        bool wantsHand = SDL_CursorVisible() && UiRoot.Instance.Pointer.IsOverButton;
        if (wantsHand == showsHand || hand == null) return;
        showsHand = wantsHand;
        SDL_SetCursor(showsHand ? hand : SDL_GetDefaultCursor());
    }

    public void Handle(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                if (happened.motion.which == SDL_TOUCH_MOUSEID) SDL_HideCursor(); // a finger needs no arrow under it
                else SDL_ShowCursor();
                Report(PointerAction.Move, happened.motion.x, happened.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when happened.button.button == SDL_BUTTON_LEFT:
                Report(happened.button.down ? PointerAction.Down : PointerAction.Up, happened.button.x, happened.button.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when GoesBack(happened.button):
                Input.Feed.Press(Key.MouseBack);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when GoesBack(happened.button):
                Input.Feed.Release(Key.MouseBack);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Report(PointerAction.Wheel, happened.wheel.mouse_x, happened.wheel.mouse_y, happened.wheel.x - happened.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_JOYSTICK_BUTTON_DOWN:
                SDL_HideCursor(); // who plays from the sofa wants no arrow in the picture
                break;
        }
    }

    static bool GoesBack(in SDL_MouseButtonEvent pressed) => pressed.button == SDL_BUTTON_RIGHT || pressed.button == SDL_BUTTON_X1;

    void Report(PointerAction action, float x, float y, float wheel = 0) =>
        Input.Feed.Point(new(action, Vector2.Transform(new(x, y), window.ToDesign()), wheel));
}
