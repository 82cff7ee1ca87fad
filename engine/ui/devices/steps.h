#pragma once
#include "engine/ui/input.h"
#include <algorithm>
#include <optional>
#include <string>

namespace engine {

/// In a field, instead of writing a sign.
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
    Point _turned{};      // the wheel
    bool _isHand = false; // a touch that is larger than any fingertip

    bool IsTouch() const { return _kind <= Cancel; }
    bool IsKey() const { return _kind == KeyDown || _kind == KeyUp; }
    bool ChangesText() const { return _kind == Text || (IsKey() && WorksOnText(_key)); }
    /// Both must be taken in their order.
    bool IsOfSame(const Step& other) const
    {
        return (IsTouch() && other.IsTouch() && _touch == other._touch) ||
               (IsKey() && other.IsKey() && _key == other._key) || (ChangesText() && other.ChangesText());
    }
};

/// Everything that the devices have sent since the last frame.
void ReadDevices(std::vector<Step>& steps);
void Inject(Step step);      // as if a device had sent it
bool ReadTilt(Point3& tilt); // no: the device has no sensor for it
inline std::optional<Point3> pretendedTilt;

/// On tablets: the keyboard on the screen, which leaves this part free. Codes are typed in capitals.
enum class Letters : uint8_t { Any, Capitals };
void OpenKeyboard(const Rectangle& typedHere, Letters letters);
void CloseKeyboard();
std::string Clipboard();
void SetClipboard(const std::string& text);

}
