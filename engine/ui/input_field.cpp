#include "engine/ui/input_field.h"
#include "engine/draw/shape.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "engine/text/text.h"
#include "engine/ui/input.h"
#include "engine/ui/steps.h"
#include <algorithm>
#include <utility>

namespace engine {

COMPONENT(InputField);

static Ref<InputField> focused;
InputField* InputField::Focused() { return focused.Get(); }

// ---- the value ----

void InputField::SetSilently(std::string_view text)
{
    _value = text;
    _caret = Utf16(text).size();
    ShowValue();
}
void InputField::Set(std::string_view text)
{
    if (text == _value)
        return;
    SetSilently(text);
    _changed.Raise(_value);
}

void InputField::Change(std::u16string text, size_t caret)
{
    std::string value = Utf8(text);
    if (value == _value)
        return;
    _value = std::move(value);
    _caret = caret;
    ShowValue();
    _changed.Raise(_value);
}

bool InputField::MayType(char16_t code) const
{
    const bool digit = code >= '0' && code <= '9';
    const bool letter = (code >= 'a' && code <= 'z') || (code >= 'A' && code <= 'Z') || code > 0x7F;
    switch (_typing) {
    case Typing::Digits: return digit;
    case Typing::Number: return digit || code == '.' || code == '-';
    case Typing::LettersAndDigits: return digit || letter;
    default: return code >= ' ' || (code == '\n' && _lines);
    }
}

static bool IsMark(char16_t code)
{
    return (code >= 0x64B && code <= 0x65F) || code == 0x670 || (code >= 0x300 && code < 0x370);
}
static bool IsSecondHalf(char16_t code) { return code >= 0xDC00 && code < 0xE000; }

void InputField::Take(std::string_view typed)
{
    std::u16string text = Utf16(_value);
    size_t caret = std::min(_caret, text.size());
    for (const char16_t code : Utf16(typed)) {
        if (!MayType(code) || (_most > 0 && int(text.size()) >= _most))
            continue;
        text.insert(caret++, 1, code);
    }
    Change(std::move(text), caret);
}

/// A letter goes with its marks; a single mark can be taken off its letter.
void InputField::Erase(size_t from, size_t to)
{
    std::u16string text = Utf16(_value);
    to = std::min(to, text.size());
    if (from >= to)
        return;
    if (from > 0 && IsSecondHalf(text[from]))
        --from;
    while (to < text.size() && to > from + 1 && IsSecondHalf(text[to]))
        ++to;
    text.erase(from, to - from);
    Change(std::move(text), from);
}

void InputField::Move(int steps)
{
    const std::u16string text = Utf16(_value);
    const auto isInside = [&](size_t at) { return at < text.size() && (IsMark(text[at]) || IsSecondHalf(text[at])); };
    for (; steps > 0 && _caret < text.size(); --steps)
        do
            ++_caret;
        while (isInside(_caret));
    for (; steps < 0 && _caret > 0; ++steps)
        do
            --_caret;
        while (_caret > 0 && isInside(_caret));
    ShowCaret();
}

// ---- the focus ----

void InputField::Focus()
{
    if (HasFocus() || !IsUsable())
        return;
    if (InputField* other = Focused())
        other->Leave();
    focused = this;
    const Rectangle own = Owner().LocalRect();
    const Point low = Owner().ToWorld({own._x, own._y, 0}).Flat();
    const Point high = Owner().ToWorld({own._x + own._width, own._y + own._height, 0}).Flat();
    OpenKeyboard({low._x, low._y, high._x - low._x, high._y - low._y});
    ShowValue();
}
void InputField::Leave()
{
    if (!HasFocus())
        return;
    focused = nullptr;
    CloseKeyboard();
    ShowValue();
    _ended.Raise(_value);
}

void InputField::OnEnable()
{
    Control::OnEnable();
    _caret = Utf16(_value).size();
    ShowValue();
}
void InputField::OnDisable()
{
    Leave();
    Control::OnDisable();
}
bool InputField::HearBack()
{
    const bool had = HasFocus();
    Leave();
    return had;
}

/// The caret goes to the gap that lies nearest to the finger.
void InputField::HearClick(const PointerEvent& event)
{
    Focus();
    if (!HasFocus() || !_text)
        return;
    const Point finger = event.PlaceOn(_text->Owner());
    const float line = _text->FittedSize();
    const auto distance = [&](size_t at) {
        const Point way = CaretPlace(at) + Point{0, line * 0.3f} - finger;
        return std::abs(way._x) + std::abs(way._y) * 8; // first the line, then the letter
    };
    size_t best = 0;
    for (size_t at = 1; at <= Utf16(_value).size(); ++at)
        if (distance(at) < distance(best))
            best = at;
    _caret = best;
    Move(1);
    Move(-1); // not between a letter and its marks
    if (best == Utf16(_value).size())
        _caret = best;
    ShowCaret();
}

// ---- keys ----

namespace {
/// Down, and again and again while it is held.
bool Fires(Key key)
{
    constexpr double FirstWait = 0.4, NextWait = 0.05;
    static Key held = Key::None;
    static double next = 0;
    if (Input::WentDown(key)) {
        held = key;
        next = Time::UnscaledNow() + FirstWait;
        return true;
    }
    if (held != key || !Input::IsDown(key) || Time::UnscaledNow() < next)
        return false;
    next = Time::UnscaledNow() + NextWait;
    return true;
}
}

void InputField::TakeKeys()
{
    const int toRight = IsRightToLeft() ? -1 : 1;
    if (!Input::TypedText().empty())
        Take(Input::TypedText());
    if (Input::IsDown(Key::Command)) {
        if (Input::WentDown(Key('V')))
            Take(Clipboard());
        else if (Input::WentDown(Key('C')) && _typing != Typing::Password)
            SetClipboard(_value);
        return;
    }
    if (Fires(Key::Backspace))
        Erase(_caret - std::min<size_t>(_caret, 1), _caret);
    if (Fires(Key::Delete))
        Erase(_caret, _caret + 1);
    if (Fires(Key::Right))
        Move(toRight);
    if (Fires(Key::Left))
        Move(-toRight);
    if (Input::WentDown(Key::Home))
        Move(-int(_caret));
    if (Input::WentDown(Key::End))
        Move(int(Utf16(_value).size()));
    if (Input::WentDown(Key::Enter))
        _lines ? Take("\n") : Leave();
}

struct TypingPart {
    static void Run()
    {
        InputField* field = focused.Get();
        if (!field)
            return;
        for (const Touch& touch : Input::Touches())
            if (touch._phase == TouchPhase::Began && !IsOn(*field, Pointers::Topmost(touch._position)))
                return field->Leave();
        field->TakeKeys();
    }
    static bool IsOn(const InputField& field, const Object* touched)
    {
        while (touched && touched != &field.Owner())
            touched = touched->Parent();
        return touched;
    }
};
static FramePart typing{Phase::Pointer, -1, &TypingPart::Run}; // a button that is tapped finds the text ended

// ---- what is seen ----

void InputField::ShowValue()
{
    if (_hint)
        _hint->SetShown(_value.empty() && !HasFocus());
    if (!_text)
        return;
    if (_typing == Typing::Password)
        _text->SetText(Utf8(std::u16string(Utf16(_value).size(), u'\u2022')));
    else
        _text->SetText(_value);
    ShowCaret();
}

bool InputField::IsRightToLeft() const
{
    for (const char16_t code : Utf16(_value)) {
        if ((code >= 0x590 && code < 0x900) || (code >= 0xFB1D && code < 0xFF00))
            return true;
        if ((code >= 'a' && code <= 'z') || (code >= 'A' && code <= 'Z') || (code >= '0' && code <= '9'))
            return false;
    }
    return _rightToLeft;
}

/// After so many letters in reading order; marks and blanks don't count, they have no place of their own in the line.
Point InputField::CaretPlace(size_t at) const
{
    const TextLayout& layout = _text->Layout();
    const std::u16string text = Utf16(_value).substr(0, at);
    const auto isLetter = [](char16_t code) { return code > ' ' && !IsMark(code) && !IsSecondHalf(code); };
    size_t letters = std::count_if(text.begin(), text.end(), isLetter);
    const size_t blanks =
        text.end() - std::find_if(text.rbegin(), text.rend(), [](char16_t c) { return c != ' '; }).base();
    const bool toLeft = IsRightToLeft();
    const float step = (toLeft ? -1.0f : 1.0f) * layout._size;

    const Rectangle box = _text->Owner().LocalRect();
    Point place{toLeft ? box._x + box._width : box._x, box._y + box._height / 2 - layout._size * 0.3f};
    for (size_t row = 0; row < layout._rows.size(); ++row) {
        std::vector<float> middles;
        for (size_t i = layout._rows[row]._firstQuad; i < layout.EndOfRow(row); ++i)
            if (!Typeface::Of(_text->GetFont()) || !Typeface::Of(_text->GetFont())->IsMark(layout._quads[i]._code))
                middles.push_back(layout._quads[i].Centre()._x);
        if (toLeft)
            std::reverse(middles.begin(), middles.end());
        const TextRow& line = layout._rows[row];
        place._y = line._baseline;
        if (letters == 0 || middles.empty()) {
            place._x = toLeft ? line._left + line._width : line._left;
            break;
        }
        const size_t last = std::min(letters, middles.size());
        const float end = toLeft ? line._left : line._left + line._width;
        place._x = last < middles.size() ? (middles[last - 1] + middles[last]) / 2 : end;
        if (letters <= middles.size())
            break;
        letters -= middles.size();
    }
    constexpr float BlankWidth = 0.25f;
    place._x += step * BlankWidth * float(blanks);
    return place;
}

void InputField::ShowCaret()
{
    if (!_text)
        return;
    if (!HasFocus()) {
        if (_caretObject)
            _caretObject->Destroy();
        return;
    }
    if (!_caretObject) {
        _caretObject = &Make("Caret", &_text->Owner());
        auto& shape = _caretObject->Add<Shape>();
        shape.SetColour(_caretTint);
        shape._radius = 3;
        shape._takesTouches = false;
    }
    const float size = _text->FittedSize();
    const Point place = CaretPlace(_caret) + Point{0, size * 0.3f};
    _caretObject->SetRect({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {}, {6, size * 1.2f}});
    _caretObject->SetPosition(place);
}

}
