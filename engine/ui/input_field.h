#pragma once
#include "engine/ui/control.h"

namespace engine {

class Text;

enum class Typing : uint8_t { Anything, Digits, Number, LettersAndDigits, Email, Password };
DESCRIBE_ENUM(Typing, Anything, Digits, Number, LettersAndDigits, Email, Password)

/// A text that is typed. Keeps it in reading order; what is shown may be shaped by whoever listens.
class InputField final : public Control, public HearsClick {
public:
    const std::string& Value() const { return _value; }
    void Set(std::string_view text);         // raises "changed" if it is new
    void SetSilently(std::string_view text); // no event

    void Focus(); // opens the keyboard
    void Leave();
    bool HasFocus() const;
    static InputField* Focused(); // none: nobody is typing

    std::string _value;
    Ref<Text> _text;
    Ref<Text> _hint; // shown while it is empty
    Typing _typing = Typing::Anything;
    int _most = 0;       // signs; 0: no limit
    bool _lines = false; // Enter begins a new line instead of ending
    bool _rightToLeft = true;
    Colour _caretTint{0.19f, 0.36f, 0.6f, 1};
    Event<std::string_view> _changed;
    Event<std::string_view> _ended; // Enter, or the focus went elsewhere

    /// Turns the typed text into display order; core/ sets its shaper.
    static std::string (*Display)(std::string_view text);

    void HearClick(const PointerEvent& event) override;

private:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void ShowValue();
    size_t _caret = 0; // bytes into the value

    DESCRIBE(InputField, Control, _value, _text, _hint, _typing, _most, _lines, _rightToLeft, _caretTint, _changed,
             _ended, Set, SetSilently, Focus, Leave)
};

}
