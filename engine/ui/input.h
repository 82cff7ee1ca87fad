#pragma once
#include "engine/scene/object.h"

union SDL_Event;

namespace engine {

/// The first finger or the left mouse button. _wentDown and _wentUp are true for exactly one frame.
struct PointerState {
    bool _wentDown = false;
    bool _isDown = false;
    bool _wentUp = false;
    bool _known = false; // a touch or mouse has been there, so _position means something
    Point _position;     // in screen units; stays after the release, and follows a mouse while no button is held
    Point _movement;     // since the last frame
};

enum class TouchPhase : uint8_t { Began, Moved, Resting, Ended, Cancelled };
DESCRIBE_ENUM(TouchPhase, Began, Moved, Resting, Ended, Cancelled)

struct Touch {
    int _id = 0;
    TouchPhase _phase = TouchPhase::Began;
    Point _position;
    Point _movement;
};

/// Letters and digits are their own character codes: Key('A').
enum class Key : uint16_t {
    None = 0,
    Enter = 13,
    Escape = 27, // also the back key
    Space = 32,
    Backspace = 8,
    Tab = 9,
    Delete = 127,
    Left = 256,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    Shift,
    Command, // also Control
    Alt
};

/// What fingers, mouse and keys do in this frame.
class Input {
public:
    static const PointerState& Pointer();
    static const std::vector<Touch>& Touches(); // including the mouse

    static bool WentDown(Key key);
    static bool IsDown(Key key);
    static bool WentUp(Key key);
    static bool AnythingWentDown(); // any key, button or touch
    static bool TakeBackKey();      // true if Back went down; nobody else hears it then

    /// The direction given by the arrow keys or W A S D. x and y change gradually: they go from 0 to 1 in a third of
    /// a second.
    static Point Stick();
    static Point RawStick(); // exactly -1, 0 or 1

    /// The direction of gravity, relative to the screen: x points right, y up and z into the screen. If the device lies
    /// flat on a table, the result is (0, 0, 1). Without a sensor, the arrow keys simulate tilting.
    static Point3 Tilt();

    static Point Wheel();                // steps in this frame
    static std::string_view TypedText(); // in this frame, UTF-8

    /// Returns true during a press that began on the UI, even after the finger has left the UI. The frame in which the
    /// finger is lifted still belongs to the press.
    static bool IsOverUi(); // the press of Pointer()
    static bool IsOverUi(int touch);
    static Object* UiBelow(); // the topmost element under Pointer(), or none

    /// Returns true if several touches count at the same time. Usually, only one does. Several count while an object
    /// with the component SeveralTouches is shown, such as a game's joystick.
    static bool AllowsSeveralTouches();
    /// If `allow` is true, several touches always count. If it is false, they count only while an object with the
    /// component SeveralTouches is shown.
    static void AllowSeveralTouches(bool allow);

    /// While off, the whole UI ignores touches and the back key. The last call wins; every scene starts with it on.
    static void SetUiOn(bool on);
    static bool IsUiOn();

    // For tests and the test driver. These take effect in the next frame. If you inject a press and its release in the
    // same frame, the release takes effect one frame after the press.
    static void InjectDown(Point screen, int touch = 0);
    static void InjectMove(Point screen, int touch = 0);
    static void InjectUp(int touch = 0);
    static void InjectCancel(int touch = 0);
    static void InjectKey(Key key, bool down);
    static void InjectText(std::string_view utf8);
    static void InjectWheel(Point screen, Point turned);

    /// Adds a listener for the window's events, except touches, mouse events and typed text. Only on the desktop.
    static void AddWindowListener(void (*listener)(const SDL_Event&));
    static void Reset(); // as if nothing had ever been pressed
};

}
