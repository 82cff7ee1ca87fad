#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "tools/ebook_editor/ib_enumerations.h"
#include "tools/ebook_editor/time_line_object.h"

namespace engine {
class InputField;
class Shape;
class Text;
}

namespace ebook_editor {

class PaperBehaviour;

/// The look of a line, which the author changes in the text inspector.
struct LineLook {
    int32_t _fontSize = 0;
    /// The space between the rows if the text wraps. It isn't saved: when children read the book, the spacing depends
    /// on the font size.
    int32_t _spacing = 1;
    int32_t _alignment = 1;                 // 0 left, 1 centre, 2 right
    std::optional<std::string> _fontStyles; // "b", "i", "u" in the order they were switched on
    Colour _color, _highlightColor;
    bool Has(char style) const { return _fontStyles && _fontStyles->find(style) != std::string::npos; }
    DESCRIBE_RECORD(LineLook, _fontSize, _alignment, _color, _highlightColor)
};

/// A line of text on a page, with its narration, and with markers for the times at which its words are read. If the
/// text needs more rows, the box behind the text grows. The line's saved size doesn't change, because the app makes
/// room for the rows by itself when children read the book.
class IBookLineBehaviour final : public Component,
                                 public Returning<IBookLineBehaviour>,
                                 public HearsDown,
                                 public HearsDrag {
public:
    void Populate(PaperBehaviour& page, float width); // for a new line
    void Populate(PaperBehaviour& page, const IEbookLineData& record);
    void SetLineName(std::string_view label);

    // ---- text ----
    const std::string& GetText() const;
    const LineLook& Look() const { return _look; }
    void SetLook(const LineLook& look);
    void ValueChangeCheck(); // called whenever the text has changed
    /// Call this each time the delete key is pressed. Returns true if the key should delete the whole line, because the
    /// line's text was empty before the press.
    bool IsReadyForDeleteKey();

    // ---- choosing and moving ----
    void OnPointerDown();
    void LineSelected() { ShowSelected(true); }
    void LineUnSelected() { ShowSelected(false); }
    void HearDown(const PointerEvent&) override { OnPointerDown(); }
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent&) override {}

    // ---- narration ----
    const std::string& GetAudioFile() const { return _audioFile; } // file name with extension
    AUDIO_MODE AudioMode() const { return _audioMode; }
    void SetAudio(std::string file, AUDIO_MODE mode);
    float _lastAudioSliderValue = 0; // the time that a new marker gets, in seconds

    const std::vector<Ref<TimeLineObject>>& Markers() const { return _timeLineGB; } // in the order of the words
    TimeLineObject* SelectedMarker() const { return _currentSelectedTimeline.Get(); }
    TimeLineObject& AddTimeLine(const IEbookTimeLine& record); // keeps the markers in the order of their times
    TimeLineObject& AddTimeLine(const IEbookTimeLine& record, size_t place);
    void RemoveTimeLine(TimeLineObject& marker);
    void ClearTimeLine();
    Event<> _markersChanged;

private:
    void ShowSelected(bool isSelected);
    void FitBox();
    void OnPressTimeLine(TimeLineObject& marker);
    void ArrangeMarkers();

    Needed<Text> _header;
    Needed<InputField> _lineInputField;
    Needed<Shape> _box;
    Needed<Object> _frame; // shown while the line is selected
    Needed<Object> _timelinePrefab, _timelineParent;
    LineLook _look; // a new line begins with the look that is set in its data file, Line.json

    Ref<PaperBehaviour> _page;
    bool _isSelected = false;
    bool _hadText = false, clearTextAction = false;
    Point _grip; // the distance from the pointer to the line's pivot while the line is dragged
    std::string _audioFile;
    AUDIO_MODE _audioMode = AUDIO_MODE::ByWord;
    std::vector<Ref<TimeLineObject>> _timeLineGB;
    Ref<TimeLineObject> _currentSelectedTimeline;

    DESCRIBE(IBookLineBehaviour, Component, _header, _lineInputField, _box, _frame, _timelinePrefab, _timelineParent,
             _look, ValueChangeCheck, OnPointerDown)
};

}
