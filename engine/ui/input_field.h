#pragma once
#include "engine/ui/control.h"

namespace engine {

class Text;

/// What may be typed.
enum class Typing : uint8_t { Anything, Digits, Number, LettersAndDigits, Password };
DESCRIBE_ENUM(Typing, Anything, Digits, Number, LettersAndDigits, Password)

/// A text that is typed, in reading order. Its text element must know how to show that (Arabic ones do).
class InputField final : public Control, public HearsClick, public HearsBack {
public:
    const std::string& Value() const { return _value; }
    void Set(std::string_view text);         // raises "changed" if it is new
    void SetSilently(std::string_view text); // no event

    void Focus(); // what is typed goes here; tablets show their keyboard
    void Leave(); // raises "ended"
    bool HasFocus() const { return Focused() == this; }
    static InputField* Focused(); // none: nobody is typing

    Ref<Text> _text;
    Ref<Object> _hint; // shown while it is empty
    Typing _typing = Typing::Anything;
    int _most = 0;            // characters; 0: no limit
    bool _lines = false;      // Enter begins a new line and doesn't end the typing
    bool _rightToLeft = true; // where the first letter will stand
    Colour _caretTint{0.3f, 0.72f, 0.96f, 1};
    Event<std::string_view> _changed;
    Event<std::string_view> _ended; // by Enter, or because the focus went elsewhere

    void HearClick(const PointerEvent& event) override;
    bool HearBack() override;

private:
    friend struct TypingPart;
    void OnEnable() override;
    void OnDisable() override;
    void Take(std::string_view typed);
    void TakeKeys();
    void Move(int steps);
    void Erase(size_t from, size_t to);
    bool MayType(char16_t code) const;
    void Change(std::u16string text, size_t caret);
    bool IsRightToLeft() const;

    void ShowValue();
    void ShowCaret();
    Point CaretPlace(size_t at) const; // in the text element's space, on the baseline
    std::string _value;
    size_t _caret = 0; // UTF-16 units before it
    Ref<Object> _caretObject;

    DESCRIBE(InputField, Control, _value, _text, _hint, _typing, _most, _lines, _rightToLeft, _caretTint, _changed,
             _ended, Set, SetSilently, Focus, Leave)
};

}
