#pragma once
#include "engine/ui/control.h"
#include "engine/ui/typing/field_view.h"

namespace engine {

class Text;

/// What may be typed.
enum class Typing : uint8_t { Anything, Digits, Number, LettersAndDigits, Password };
DESCRIBE_ENUM(Typing, Anything, Digits, Number, LettersAndDigits, Password)

/// A field to type in. `_text` shows what is typed. For Arabic, `_text` must be an RtlText (in core/arabic), which
/// joins the letters and arranges them from right to left. If the text is too long, the field moves `_text` to keep the
/// caret in sight. Put a mask around `_text` to hide what sticks out.
class InputField final : public Control, public HearsClick, public HearsDrag, public HearsBack {
public:
    const std::string& Value() const { return _value; }
    void Set(std::string_view text);         // raises "changed" if it is new
    void SetSilently(std::string_view text); // no event

    void Focus(); // what is typed goes here; tablets show their keyboard
    void Leave(); // raises "ended"
    bool HasFocus() const { return Focused() == this; }
    static InputField* Focused(); // null if nobody is typing

    void SelectAll();
    std::string Selected() const;

    Ref<Text> _text;
    Ref<Object> _hint; // shown while it is empty
    Typing _typing = Typing::Anything;
    int _most = 0;            // characters; 0: no limit
    bool _lines = false;      // Enter begins a new line instead of ending the typing
    bool _rightToLeft = true; // the reading direction of an empty field; later, the typed text decides
    Colour _caretTint{0.3f, 0.72f, 0.96f, 1};
    Event<std::string_view> _changed;
    Event<std::string_view> _ended; // by Enter, or because the focus went elsewhere

    void HearClick(const PointerEvent& event) override;
    /// A drag selects text if the field has the focus. Otherwise, a list around the field may scroll.
    bool WantsDrag(Point) const override { return HasFocus(); }
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent&) override {}
    bool HearBack() override;

private:
    friend struct TypingPart;
    void OnEnable() override;
    void OnDisable() override;
    void TakeKeys();
    void TakeCommandKeys();
    void TakeArrows();
    void Take(std::string_view typed); // in place of what is selected
    void Erase(int direction);
    void Change(const std::u16string& text, size_t caret);
    bool MayType(char16_t code) const;
    bool IsRightToLeft() const;
    void FocusNext(int direction);

    enum class Selecting : bool { No, Yes };
    void MoveTo(size_t gap, Selecting selecting);
    size_t GapAt(Point screen) const;
    Gaps SeenGaps() const;
    void ShowValue();
    void ShowCaret();

    std::string _value;
    size_t _caret = 0, _anchor = 0; // two places in the text, in UTF-16 units; the text between them is selected
    Point _room;                    // size of the text element when the caret was placed
    FieldView _view;

    DESCRIBE(InputField, Control, _value, _text, _hint, _typing, _most, _lines, _rightToLeft, _caretTint, _changed,
             _ended, Set, SetSilently, Focus, Leave, SelectAll)
};

}
