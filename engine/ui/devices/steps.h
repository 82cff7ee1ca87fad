#pragma once
#include "engine/ui/input.h"
#include <algorithm>
#include <optional>
#include <string>

namespace engine {

/// Whether the key works on a field's text or caret instead of typing a character.
constexpr bool WorksOnText(Key key)
{
    constexpr Key all[] = {Key::Backspace, Key::Delete, Key::Left, Key::Right, Key::Up,
                           Key::Down,      Key::Home,   Key::End,  Key::Enter, Key::Tab};
    return std::ranges::count(all, key) > 0;
}

/// One thing that a finger, the mouse or a key did.
struct Step {
    enum Kind : uint8_t { Down, Move, Up, Cancel, KeyDown, KeyUp, Text, Wheel };
    Kind _kind = Down;
    int _touch = 0;
    Point _at{};
    Key _key = Key::None;
    std::string _text{};
    Point _turned{};      // steps by which the wheel was turned
    bool _isHand = false; // a touch that is larger than any fingertip

    bool IsTouch() const { return _kind <= Cancel; }
    bool IsKey() const { return _kind == KeyDown || _kind == KeyUp; }
    bool ChangesText() const { return _kind == Text || (IsKey() && WorksOnText(_key)); }
    /// Whether this step and the other one must be taken in the order in which they came.
    bool MustKeepOrderWith(const Step& other) const
    {
        return (IsTouch() && other.IsTouch() && _touch == other._touch) ||
               (IsKey() && other.IsKey() && _key == other._key) || (ChangesText() && other.ChangesText());
    }
};

/// Everything that the devices have sent since the last frame.
void ReadDevices(std::vector<Step>& steps);
void Inject(Step step);      // as if a device had sent it
bool ReadTilt(Point3& tilt); // false if the device has no sensor for it
inline std::optional<Point3> pretendedTilt;

/// Which letters the keyboard on the screen is set to. `Capitals` is for typing codes, such as a sign-in code.
enum class Letters : uint8_t { Any, Capitals };
/// On tablets: opens the keyboard on the screen, without covering `typedHere`.
void OpenKeyboard(const Rectangle& typedHere, Letters letters);
void CloseKeyboard();
std::string Clipboard();
void SetClipboard(const std::string& text);

}
