#pragma once
#include "engine/scene/object.h"

union SDL_Event;

namespace engine {

/// The first finger or the left mouse button. Edges hold for exactly one frame.
struct PointerState {
    bool _wentDown = false;
    bool _isDown = false;
    bool _wentUp = false;
    bool _known = false; // there has been a touch: the place means something
    Point _position;     // in screen units; stays after the release, and follows a mouse without any button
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

/// Letters and digits are their own signs: Key('A').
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
    static const std::vector<Touch>& Touches(); // the mouse is in it

    static bool WentDown(Key key);
    static bool IsDown(Key key);
    static bool WentUp(Key key);
    static bool AnythingWentDown(); // any key, button or touch
    static bool TakeBack();         // Back went down, and from now on nobody else hears it

    /// Arrow keys, or W A S D: -1 to 1, gliding there within a third of a second.
    static Point Stick();
    static Point RawStick(); // exactly -1, 0 or 1

    /// How the device is held, as parts of gravity: x to the right, y up, z away. Lying flat it is (0, 0, 1). Devices
    /// without a sensor are tilted by the arrow keys.
    static Point3 Tilt();

    static Point Wheel();                // steps in this frame
    static std::string_view TypedText(); // in this frame, UTF-8

    /// Did this press begin on the UI? Known before physics, holds through the frame of its release.
    static bool IsOverUi(); // of the first finger
    static bool IsOverUi(int touch);
    static Object* UiBelow(); // the topmost element there, or none

    /// Else only one counts. They do while anything shows that has `"SeveralTouches": {}`, such as what thumbs hold.
    static bool AllowsSeveralTouches();
    static void AllowSeveralTouches(bool allow); // also without that

    /// The whole UI, deaf or not. The last call wins, and every scene starts with it on.
    static void SetUiOn(bool on);
    static bool IsUiOn();

    // For the driver and tests: these take effect in the next frame; a release waits for the one after.
    static void InjectDown(Point screen, int touch = 0);
    static void InjectMove(Point screen, int touch = 0);
    static void InjectUp(int touch = 0);
    static void InjectCancel(int touch = 0);
    static void InjectKey(Key key, bool down);
    static void InjectText(std::string_view utf8);
    static void InjectWheel(Point screen, Point turned);

    /// Who wants the window's other events. Called in the input phase.
    static void PassOn(void (*listener)(const SDL_Event&));
    static void Reset(); // nothing is down, nothing was
};

}
