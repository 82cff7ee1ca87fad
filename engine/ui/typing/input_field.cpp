#include "engine/ui/typing/input_field.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/steps.h"
#include "engine/ui/input.h"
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
    _caret = _anchor = Utf16(text).size();
    ShowValue();
}
void InputField::Set(std::string_view text)
{
    if (text == _value)
        return;
    SetSilently(text);
    _changed.Raise(_value);
}

void InputField::Change(const std::u16string& text, size_t caret)
{
    const std::string before = std::exchange(_value, Utf8(text));
    _caret = _anchor = caret;
    ShowValue();
    if (_value != before)
        _changed.Raise(_value);
}

bool InputField::MayType(char16_t code) const
{
    const bool digit = code >= '0' && code <= '9';
    const bool letter = code >= 'A' && code <= 'Z';
    switch (_typing) {
    case Typing::Digits: return digit;
    case Typing::Number: return digit || code == '.' || code == '-';
    case Typing::LettersAndDigits: return digit || letter;
    default: return code >= ' ' || (code == '\n' && _lines);
    }
}

/// Turns a typed character into a character of a printed code. Codes consist of digits and Latin capitals. If the
/// keyboard is set to Arabic, this returns the Latin letter of the same key.
static char16_t AsInCodes(char16_t code)
{
    // what the keys A to Z type in Arabic
    constexpr std::u16string_view Keys =
        u"\u0634\uFEFB\u0624\u064A\u062B\u0628\u0644\u0627\u0647\u062A\u0646\u0645\u0629"
        u"\u0649\u062E\u062D\u0636\u0642\u0633\u0641\u0639\u0631\u0635\u0621\u063A\u0626";
    if (const size_t key = Keys.find(code); key != Keys.npos)
        return char16_t('A' + key);
    return code >= 'a' && code <= 'z' ? char16_t(code - 'a' + 'A') : code;
}

static constexpr std::u16string_view LamAlef = u"\u0644\u0627";

static bool IsSecondHalf(char16_t code) { return code >= 0xDC00 && code < 0xE000; }

void InputField::Take(std::string_view typed)
{
    std::u16string text = Utf16(_value), added = Utf16(typed);
    if (!_lines) { // pasted lines must not run together
        added.erase(added.find_last_not_of(u"\r\n") + 1);
        std::ranges::replace(added, u'\n', u' ');
    }
    if (_typing != Typing::Anything && _typing != Typing::Password)
        std::ranges::transform(added, added.begin(), &AsInNumbers);
    if (_typing == Typing::LettersAndDigits) {
        // On an Arabic keyboard, the key B may type lam and alef.
        for (size_t at; (at = added.find(LamAlef)) != added.npos;)
            added.replace(at, LamAlef.size(), u"B");
        std::ranges::transform(added, added.begin(), AsInCodes);
    }
    std::erase_if(added, [this](char16_t code) { return !MayType(code); });
    if (added.empty() && !typed.empty())
        return;
    const size_t from = std::min({_caret, _anchor, text.size()});
    text.erase(from, std::max(_caret, _anchor) - from);
    if (const size_t room = size_t(std::max(0, _most - int(text.size()))); _most > 0 && added.size() > room)
        added.resize(room - (room > 0 && IsSecondHalf(added[room])));
    Change(text.insert(from, added), from + added.size());
}

/// Returns the next gap in the given direction that isn't inside a letter. If there is none, returns `gap` itself.
static size_t NextGap(std::u16string_view text, size_t gap, int direction)
{
    while (gap + direction <= text.size() && Gaps::IsInsideALetter(text, gap += direction)) {}
    return gap;
}

/// Forwards, a letter is erased with its marks; backwards, a single mark can be taken off its letter.
void InputField::Erase(int direction)
{
    const std::u16string text = Utf16(_value);
    if (_anchor == _caret && direction > 0)
        _anchor = NextGap(text, _caret, 1);
    else if (_anchor == _caret && _caret > 0)
        _anchor = _caret - (_caret > 1 && IsSecondHalf(text[_caret - 1]) ? 2 : 1);
    Take("");
}

// ---- caret and selection ----

void InputField::MoveTo(size_t gap, Selecting selecting)
{
    _caret = gap;
    if (selecting == Selecting::No)
        _anchor = gap;
    ShowCaret();
}

void InputField::SelectAll()
{
    _anchor = 0;
    MoveTo(Utf16(_value).size(), Selecting::Yes);
}

std::string InputField::Selected() const
{
    const auto [from, to] = std::minmax(_caret, _anchor);
    return Utf8(Utf16(_value).substr(from, to - from));
}

Gaps InputField::SeenGaps() const { return {*_text, Utf16(_value)}; }

size_t InputField::GapAt(Point screen) const
{
    if (!_text)
        return _caret;
    const Gaps gaps = SeenGaps();
    return gaps.NearestTo(Pointers::PlaceOn(_text->Owner(), screen) - Point{0, gaps.Size() * 0.3f});
}

void InputField::HearClick(const PointerEvent& event)
{
    const size_t gap = GapAt(event._position); // before the focus scrolls the text
    const bool hadFocus = HasFocus();
    Focus();
    if (!HasFocus())
        return;
    const bool isWholeCode = _typing == Typing::LettersAndDigits && _most > 0 && int(Utf16(_value).size()) >= _most;
    if (!hadFocus && isWholeCode)
        SelectAll(); // nothing could be added, so what is typed replaces it
    else
        MoveTo(gap, Selecting(hadFocus && Input::IsDown(Key::Shift)));
}
void InputField::HearDragBegin(const PointerEvent& event) { MoveTo(GapAt(event._start), Selecting::No); }
void InputField::HearDrag(const PointerEvent& event) { MoveTo(GapAt(event._position), Selecting::Yes); }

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
    OpenKeyboard({low._x, low._y, high._x - low._x, high._y - low._y},
                 _typing == Typing::LettersAndDigits ? Letters::Capitals : Letters::Any);
    ShowValue();
}
void InputField::Leave()
{
    if (!HasFocus())
        return;
    focused = nullptr;
    _anchor = _caret;
    CloseKeyboard();
    ShowValue();
    _ended.Raise(_value);
}

void InputField::OnEnable()
{
    Control::OnEnable();
    _caret = _anchor = Utf16(_value).size();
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

/// Moves the focus to the next or previous field of the same canvas, in the order of the tree.
void InputField::FocusNext(int direction)
{
    const Canvas* canvas = Canvas::Of(Owner());
    std::vector<InputField*> fields = (canvas ? canvas->Owner() : Owner()).GetAllBelow<InputField>();
    std::erase_if(fields, [this](const InputField* field) { return field != this && !field->IsUsable(); });
    const size_t own = size_t(std::ranges::find(fields, this) - fields.begin());
    const Ref<InputField> next = fields[(own + fields.size() + direction) % fields.size()];
    next->Focus();
    if (next && next->HasFocus())
        next->SelectAll();
}

// ---- keys ----

namespace {
/// True when the key goes down, and again and again while it is held.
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
    if (_text && !(_text->Owner().Size() == _room)) // the text's layout has changed since the caret was placed
        ShowCaret();
    // With Ctrl+C, an Arabic keyboard also types the letter of that key. That letter must be ignored. Ctrl with Alt
    // isn't a shortcut: some keyboards type characters such as @ with it.
    const bool isShortcut = Input::IsDown(Key::Command) && !Input::IsDown(Key::Alt);
    if (!isShortcut && !Input::TypedText().empty())
        Take(Input::TypedText());
    TakeArrows();
    if (Input::IsDown(Key::Command))
        return TakeCommandKeys();
    if (Fires(Key::Backspace))
        Erase(-1);
    if (Fires(Key::Delete))
        Erase(1);
    if (Input::WentDown(Key::Enter))
        _lines ? Take("\n") : Leave();
    else if (Input::WentDown(Key::Tab))
        FocusNext(Input::IsDown(Key::Shift) ? -1 : 1);
}

void InputField::TakeCommandKeys()
{
    const bool cuts = Input::WentDown(Key('X'));
    if (Input::WentDown(Key('A')))
        SelectAll();
    else if (Input::WentDown(Key('V')) && !Clipboard().empty())
        Take(Clipboard());
    else if (_typing == Typing::Password)
        return;
    else if (Input::WentDown(Key('C')))
        SetClipboard(_caret == _anchor ? _value : Selected());
    else if (cuts && _caret != _anchor) {
        SetClipboard(Selected());
        Take("");
    }
}

void InputField::TakeArrows()
{
    const auto selecting = Selecting(Input::IsDown(Key::Shift));
    if (const int toRight = Fires(Key::Right) - Fires(Key::Left)) {
        const int direction = IsRightToLeft() ? -toRight : toRight;
        if (_anchor != _caret && selecting == Selecting::No)
            MoveTo(direction < 0 ? std::min(_caret, _anchor) : std::max(_caret, _anchor), selecting);
        else
            MoveTo(NextGap(Utf16(_value), _caret, direction), selecting);
    }
    if (const int down = Fires(Key::Down) - Fires(Key::Up); down && _text)
        MoveTo(SeenGaps().Beside(_caret, down), selecting);
    if (const int direction = Input::WentDown(Key::End) - Input::WentDown(Key::Home)) {
        const bool staysOnLine = _lines && _text && !Input::IsDown(Key::Command);
        const size_t ofAll = direction < 0 ? 0 : Utf16(_value).size();
        MoveTo(staysOnLine ? SeenGaps().EndOfLine(_caret, direction) : ofAll, selecting);
    }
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
// Runs before buttons hear a tap, so that `_ended` is raised first.
static FramePart typing{Phase::Pointer, -1, &TypingPart::Run};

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
    const std::u16string text = Utf16(_value);
    const auto readsFromRight = [](char16_t c) { return (c >= 0x590 && c < 0x900) || (c >= 0xFB1D && c < 0xFF00); };
    const auto readsFromLeft = [](char16_t c) { return c < 0x80 && std::isalnum(c); };
    return std::ranges::any_of(text, readsFromRight) || (_rightToLeft && std::ranges::none_of(text, readsFromLeft));
}

void InputField::ShowCaret()
{
    if (!_text)
        return;
    _room = _text->Owner().Size();
    if (HasFocus())
        _view.Show(*_text, SeenGaps(), _caret, _anchor, _caretTint);
    else
        _view.Clear(*_text);
}

}
