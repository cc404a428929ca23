/*
 * Passes SDL's key and text events on to Input.Feed. Handle first lets HandleShortcut take what
 * belongs to the window or is a paste, and sends the rest through Translate. FollowTextTarget
 * compares Input.TextTarget with the field it last served, and switches the system's text input to
 * match. That remembered field also decides whether a paste is taken.
 */
using System.Numerics;

namespace Lampshore.Desktop;

/// <summary>Keys of a keyboard or a remote, and the entry of text while a field asks for it.</summary>
sealed unsafe class Keyboard(GameWindow window)
{
    /// <summary>
    /// Consulted only for codes outside the range that Translate casts directly.
    /// </summary>
    static readonly Dictionary<SDL_Keycode, Key> named = new()
    {
        [SDL_Keycode.SDLK_UP] = Key.Up,
        [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right,
        [SDL_Keycode.SDLK_KP_ENTER] = Key.KeypadEnter,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_SELECT] = Key.RemoteCenter,
        [SDL_Keycode.SDLK_AC_BACK] = Key.Escape,
        [SDL_Keycode.SDLK_AC_HOME] = Key.Home,
    };

    /// <summary>
    /// The field that text input was last started for; null while it is off.
    /// </summary>
    ITextTarget? typingInto;

    public void Handle(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            // The guard also carries the shortcut out. When it was one, no case matches and the
            // game gets no press.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !HandleShortcut(happened.key):
                if (happened.key.repeat) Input.Feed.Repeat(Translate(happened.key.key));
                else Input.Feed.Press(Translate(happened.key.key));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Input.Feed.Release(Translate(happened.key.key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Feed.Type(happened.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Feed.Compose(happened.edit.GetText() ?? "");
                break;
        }
    }

    /// <summary>The system's input method is on only while a field has the keyboard, or it would swallow the game's keys.</summary>
    public void FollowTextTarget()
    {
        if (typingInto == Input.TextTarget) return;
        typingInto = Input.TextTarget;
        // Stopped even when one field follows another, so that input starts afresh with the new
        // area.
        SDL_StopTextInput(window.Handle);
        if (typingInto == null) return;

        // A field's area is in design pixels, SDL wants window coordinates. With the picture at
        // half size behind a 100 pixel bar, x 200 becomes 200 / 2 + 100 = 200, while a width of
        // 200 becomes 100, because TransformNormal leaves the shift out.
        Matrix3x2.Invert(window.ToDesign(), out var toWindow);
        var corner = Vector2.Transform(new(typingInto.Area.Left, typingInto.Area.Top), toWindow);
        var size = Vector2.TransformNormal(new(typingInto.Area.Width, typingInto.Area.Height), toWindow);
        var area = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(window.Handle, &area, 0);
        SDL_StartTextInput(window.Handle);
    }

    /// <summary>
    /// Up to Key.Delete both enums share their numbers. Zero, SDL's unknown key, and unlisted codes
    /// become Key.Other.
    /// </summary>
    static Key Translate(SDL_Keycode code) =>
        (uint)code is > 0 and <= (uint)Key.Delete ? (Key)code : named.GetValueOrDefault(code, Key.Other);

    /// <summary>Keys that are the window's and never reach the game.</summary>
    bool HandleShortcut(in SDL_KeyboardEvent key)
    {
        if (key.key == SDL_Keycode.SDLK_F11 || key.key == SDL_Keycode.SDLK_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0)
        {
            // A held key must not flip the window back and forth, yet its repeats are still kept
            // from the game.
            if (!key.repeat) window.ToggleFullscreen();
            return true;
        }
        // Without a field, V with these modifiers stays an ordinary key.
        if (typingInto != null && key.key == SDL_Keycode.SDLK_V && (key.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0)
        {
            Input.Feed.Type(SDL_GetClipboardText() ?? "");
            return true;
        }
        return false;
    }
}
