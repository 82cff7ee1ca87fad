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
    static bool TakeBack();         // true if Back went down; nobody else hears it then

    /// The arrow keys, or W A S D, as a direction: each part glides to -1 or 1 within a third of a second.
    static Point Stick();
    static Point RawStick(); // exactly -1, 0 or 1

    /// Where gravity pulls as the device is held, in g: x to the right, y up, z away. Lying flat it is (0, 0, 1).
    /// Without a sensor, the arrow keys tilt the device.
    static Point3 Tilt();

    static Point Wheel();                // steps in this frame
    static std::string_view TypedText(); // in this frame, UTF-8

    /// Whether the press began on the UI. Known before physics runs, and until the end of the frame of its release.
    static bool IsOverUi(); // the press of Pointer()
    static bool IsOverUi(int touch);
    static Object* UiBelow(); // the topmost element under Pointer(), or none

    /// Several touches count while anything with `"SeveralTouches": {}` is shown, such as a control for the thumbs.
    /// Otherwise only one counts.
    static bool AllowsSeveralTouches();
    static void AllowSeveralTouches(bool allow); // also if no such component is shown

    /// While off, the whole UI ignores touches and the back key. The last call wins; every scene starts with it on.
    static void SetUiOn(bool on);
    static bool IsUiOn();

    // For tests and the test driver. These take effect in the next frame; a release, one frame after its press at the
    // earliest.
    static void InjectDown(Point screen, int touch = 0);
    static void InjectMove(Point screen, int touch = 0);
    static void InjectUp(int touch = 0);
    static void InjectCancel(int touch = 0);
    static void InjectKey(Key key, bool down);
    static void InjectText(std::string_view utf8);
    static void InjectWheel(Point screen, Point turned);

    /// Passes the window's events on to the listener, in the input phase: all but touches, mouse and typed text.
    static void PassOn(void (*listener)(const SDL_Event&));
    static void Reset(); // as if nothing had ever been pressed
};

}
