#include "tools/ebook_editor/toolbar/ibook_inspectors.h"
#include "core/extensions/strings.h"
#include "engine/text/text.h"
#include "engine/ui/lists/drop_down.h"
#include "engine/ui/typing/input_field.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "tools/ebook_editor/ibook_line_behaviour.h"
#include <fmt/format.h>

namespace ebook_editor {

COMPONENT(IBookImageInspector);
COMPONENT(IBookPopupInspector);
COMPONENT(IBookAudioInspector);

// ---- the picture ----

void IBookImageInspector::Populate(const std::string& pictureName, Function<void(IMAGE_BUTTON_EVENT)> relay)
{
    _relay = std::move(relay);
    _pictureName->SetText(pictureName);
    _replaceButton->SetShown(!pictureName.empty());
    _removeButton->SetShown(!pictureName.empty());
    if (pictureName.empty())
        OnAdd();
}

// ---- the icon that opens an activity, called "popup" in the code ----

void IBookPopupInspector::Populate(const ContentDetails& details, Function<void(const ContentDetails&)> relay)
{
    _details = details;
    _relay = std::move(relay);
    ShowDetails();
}

void IBookPopupInspector::ShowDetails()
{
    _contentID->SetSilently(_details._contentID);
    _text->SetSilently(_details._text);
    _dropdownPopupPosition->SetSilently(_details._position);
    ShowMarks();
}

void IBookPopupInspector::ShowMarks()
{
    for (size_t n = 0; n < _toggles.size(); ++n)
        _toggles[n]->SetShown(int(n) + 1 == _details._position);
    _deleteDetails->SetShown(!_details._contentID.empty());
}

void IBookPopupInspector::SendData()
{
    ShowMarks();
    _relay(_details);
}

void IBookPopupInspector::SetContentID(std::string_view typed)
{
    _details._contentID = Trimmed(typed);
    SendData();
}

void IBookPopupInspector::SetText(std::string_view typed)
{
    _details._text = Trimmed(typed);
    SendData();
}

void IBookPopupInspector::SetPosition(int position)
{
    _details._position = position;
    SendData();
}

void IBookPopupInspector::Delete()
{
    _details = {};
    ShowDetails();
    SendData();
}

// ---- the voice ----

void IBookAudioInspector::Populate(IBookLineBehaviour* line, Function<void(AUDIO_BUTTON_EVENT)> relay)
{
    if (_line)
        _line->_markersChanged.Remove(_watching);
    _line = line;
    if (line)
        _watching = line->_markersChanged.Add(this, [this] { ShowButtons(); });
    _relay = std::move(relay);
    ShowButtons();
}

void IBookAudioInspector::ShowButtons()
{
    const bool hasClip = _line && !_line->GetAudioFile().empty();
    _addButton->SetShown(!hasClip);
    _replaceButton->SetShown(hasClip);
    _removeButton->SetShown(hasClip);
    _addMarkerButton->SetShown(hasClip && _line->AudioMode() == AUDIO_MODE::ByWord);
    _removeMarkerButton->SetShown(_line && !_line->Markers().empty());
}

/// Says how many markers the line needs. With a wrong number of markers, the child's book lights none of the words. The
/// text is updated each frame, because the author may change the words at any time.
void IBookAudioInspector::OnLateFrame()
{
    if (!_line || !_addMarkerButton->IsShown())
        return _markerRule->SetText("By word: a marker at the start, one at each word, one at the end.");
    const size_t needed = IBEditorUtils::GetWordsToGenerate(_line->GetText()).size() + 2;
    _markerRule->SetText(fmt::format("{} of {} markers: one at the start, one at each word, one at the end.",
                                     _line->Markers().size(), needed));
}

void IBookAudioInspector::OnDisable()
{
    if (_relay)
        _relay(AUDIO_BUTTON_EVENT::NONE);
}

}
