#include "tools/ebook_editor/ibook_line_behaviour.h"
#include "content/themes/html_colour.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/groups.h"
#include "engine/ui/typing/input_field.h"
#include "tools/ebook_editor/ib_commands.h"
#include "tools/ebook_editor/ib_editor_records.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include "tools/ebook_editor/time_line_object.h"
#include <algorithm>

namespace ebook_editor {

COMPONENT(IBookLineBehaviour);

static Point Flat(SimpleVector3 vector) { return {vector.x, vector.y}; }
static Point3 Solid(SimpleVector3 vector) { return {vector.x, vector.y, vector.z}; }

void IBookLineBehaviour::Populate(PaperBehaviour& page, float width)
{
    _page = &page;
    Owner().SetSize({width, Owner().Size()._y});
    SetLook(_look);
    LineUnSelected();
}

void IBookLineBehaviour::Populate(PaperBehaviour& page, const IEbookLineData& record)
{
    _page = &page;
    const LineAttributes& stored = record._lineAttributes;
    Owner().SetRect({Flat(stored._anchorMin), Flat(stored._anchorMax), Flat(stored._pivotPoint), Flat(stored._position),
                     Flat(stored._sizeDelta)});
    Owner().SetAngles(Solid(stored._rotation));
    Owner().SetScale(Solid(stored._scale));
    _lineInputField->SetSilently(stored._text);
    _hadText = !stored._text.empty();

    const Colour highlight = HtmlColour(stored._highlightColor).value_or(Colour{});
    const bool isWhite = IBEditorUtils::ColourCode(highlight) == "#FFFFFF"; // books without a highlight store white
    SetLook({._fontSize = stored._fontSize,
             ._alignment = std::clamp(stored._alignment, 0, 2),
             ._fontStyles = stored._fontStyles,
             ._color = HtmlColour(stored._color).value_or(_look._color),
             ._highlightColor = isWhite ? _look._highlightColor : highlight});

    const bool hasClip = !record._audioFile.empty();
    SetAudio(hasClip ? record._audioFile + ".wav" : "",
             hasClip && record._timeLine.empty() ? AUDIO_MODE::ByLine : AUDIO_MODE::ByWord);
    for (const IEbookTimeLine& marker : record._timeLine)
        AddTimeLine(marker, _timeLineGB.size());
    LineUnSelected();
}

void IBookLineBehaviour::SetLineName(std::string_view label)
{
    Owner()._name = Name(label);
    _header->SetText(label);
}

// ---- text ----

const std::string& IBookLineBehaviour::GetText() const { return _lineInputField->Value(); }

void IBookLineBehaviour::SetLook(const LineLook& look)
{
    constexpr Align Alignments[] = {Align::Left, Align::Centre, Align::Right};
    _look = look;
    Text& text = *_lineInputField->_text;
    text.SetSize(float(std::max(look._fontSize, 1)));
    text.SetLineSpacing(float(look._spacing));
    text.SetAlign(Alignments[look._alignment]);
    text.SetBold(look.Has('b'));
    text.SetItalic(look.Has('i'));
    text.SetUnderline(look.Has('u'));
    text.SetTint(look._color);
    FitBox();
}

void IBookLineBehaviour::FitBox()
{
    const Text& text = *_lineInputField->_text;
    const float width = Owner().Size()._x, oneRow = std::max(text.Size() * 1.7f, 60.f);
    _box->Owner().SetSize({width, oneRow}); // sets the width, so that the next line can measure the wrapped text
    _box->Owner().SetSize({width, std::max(text.NaturalSize(text.Owner().Size()._x)._y, oneRow)});
}

void IBookLineBehaviour::ValueChangeCheck()
{
    clearTextAction = std::exchange(_hadText, !GetText().empty()) && GetText().empty();
    FitBox();
}

bool IBookLineBehaviour::IsReadyForDeleteKey() { return !std::exchange(clearTextAction, false) && GetText().empty(); }

// ---- choosing and moving ----

void IBookLineBehaviour::OnPointerDown() { _page->OnPressLine(*this); }

void IBookLineBehaviour::ShowSelected(bool isSelected)
{
    _isSelected = isSelected;
    _box->SetColour(isSelected ? Colour{} : Colour{1, 1, 1, 0}); // no background if not selected, as in a child's book
    _frame->SetShown(isSelected);
    _currentSelectedTimeline = nullptr;
    for (const Ref<TimeLineObject>& marker : _timeLineGB) {
        marker->SetEnabled(isSelected);
        marker->SetSelected(false);
    }
}

void IBookLineBehaviour::HearDragBegin(const PointerEvent& event)
{
    _grip = Owner().Position().Flat() - Pointers::PlaceOn(*Owner().Parent(), event._start);
}

/// Keeps the line's middle on the page.
void IBookLineBehaviour::HearDrag(const PointerEvent& event)
{
    const Rectangle page = Owner().Parent()->LocalRect();
    const Point wanted = event.PlaceOn(*Owner().Parent()) + _grip;
    Owner().SetPosition({std::clamp(wanted._x, page._x, page._x + page._width),
                         std::clamp(wanted._y, page._y, page._y + page._height), 0});
}

// ---- narration ----

void IBookLineBehaviour::SetAudio(std::string file, AUDIO_MODE mode)
{
    _audioFile = std::move(file);
    _audioMode = mode;
    _lastAudioSliderValue = 0;
}

/// Inserts the marker by its time, because the child's book lights the words in the markers' order.
TimeLineObject& IBookLineBehaviour::AddTimeLine(const IEbookTimeLine& record)
{
    const auto isLater = [&record](const Ref<TimeLineObject>& other) {
        return other->Seconds() > record._timeInSeconds;
    };
    return AddTimeLine(record, size_t(std::ranges::find_if(_timeLineGB, isLater) - _timeLineGB.begin()));
}

TimeLineObject& IBookLineBehaviour::AddTimeLine(const IEbookTimeLine& record, size_t place)
{
    place = std::min(place, _timeLineGB.size());
    TimeLineObject& marker = *Copy(*_timelinePrefab, _timelineParent.Get()).Get<TimeLineObject>();
    marker.Owner().SetIndex(int(_timeLineGB.size() - place)); // ordered like the words, from right to left
    marker.Populate(record._timeInSeconds, [this, &marker] { OnPressTimeLine(marker); });
    marker.Owner().SetPosition(Solid(record._position));
    marker.SetEnabled(_isSelected);
    _timeLineGB.emplace(_timeLineGB.begin() + ptrdiff_t(place), &marker);
    ArrangeMarkers();
    return marker;
}

void IBookLineBehaviour::RemoveTimeLine(TimeLineObject& marker)
{
    std::erase_if(_timeLineGB, [&marker](const Ref<TimeLineObject>& other) { return other.Get() == &marker; });
    marker.Destroy();
    ArrangeMarkers();
}

void IBookLineBehaviour::ClearTimeLine()
{
    while (!_timeLineGB.empty())
        RemoveTimeLine(*_timeLineGB.back());
}

/// Shrinks the markers if necessary, so that all of them fit below their line.
void IBookLineBehaviour::ArrangeMarkers()
{
    for (size_t n = 0; n < _timeLineGB.size(); ++n)
        _timeLineGB[n]->Owner()._name = Name(std::to_string(n));
    const float each = _timelinePrefab->Size()._x + _timelineParent->Get<Row>()->_spacing;
    _timelineParent->SetScale(
        std::min(1.f, Owner().Size()._x / (each * float(std::max<size_t>(_timeLineGB.size(), 1)))));
    LayoutGroup::LayOutNow(*_timelineParent); // the markers' places are stored, even for a page that isn't shown
    _markersChanged.Raise();
}

void IBookLineBehaviour::OnPressTimeLine(TimeLineObject& marker)
{
    for (const Ref<TimeLineObject>& other : _timeLineGB)
        other->SetSelected(other.Get() == &marker);
    _currentSelectedTimeline = &marker;
    IBShortcutHandler::Of(*this).CurrentSelectedObject(std::make_shared<IBookTimeLineData>(*this, marker));
}

}
