#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "tools/ebook_editor/ib_enumerations.h"

namespace engine {
class DropDown;
class InputField;
class Text;
}

// Three small forms: for a page's picture, for a page's icon, and for a line's narration. Populate() fills a form each
// time the form is shown. Its parameter `relay` is a function that the form calls when the author presses a button or
// changes a value.
namespace ebook_editor {

class IBookLineBehaviour;

class IBookImageInspector final : public Component {
public:
    /// If `pictureName` is empty, the form asks the author for a picture at once.
    void Populate(const std::string& pictureName, Function<void(IMAGE_BUTTON_EVENT)> relay);
    void OnAdd() { _relay(IMAGE_BUTTON_EVENT::ADD); }
    void Replace() { _relay(IMAGE_BUTTON_EVENT::REPLACE); }
    void Remove() { _relay(IMAGE_BUTTON_EVENT::REMOVE); }

private:
    Needed<Text> _pictureName;
    Needed<Object> _replaceButton, _removeButton;
    Function<void(IMAGE_BUTTON_EVENT)> _relay;

    DESCRIBE(IBookImageInspector, Component, _pictureName, _replaceButton, _removeButton, Replace, Remove)
};

class IBookPopupInspector final : public Component {
public:
    void Populate(const ContentDetails& details, Function<void(const ContentDetails&)> relay);
    void SetContentID(std::string_view typed);
    void SetText(std::string_view typed);
    void SetPosition(int position);
    void Delete();

private:
    void ShowDetails();
    void ShowMarks();
    void SendData();

    Needed<InputField> _contentID;
    Ref<InputField> _text;
    Needed<DropDown> _dropdownPopupPosition;
    Needed<Object> _deleteDetails;
    /// The form has a small sketch of the page, with a mark for each place where the icon can be. Only the mark at the
    /// chosen place is shown.
    std::vector<Ref<Object>> _toggles;
    ContentDetails _details;
    Function<void(const ContentDetails&)> _relay;

    DESCRIBE(IBookPopupInspector, Component, _contentID, _text, _dropdownPopupPosition, _deleteDetails, _toggles,
             SetContentID, SetText, SetPosition, Delete)
};

class IBookAudioInspector final : public Component {
public:
    void Populate(IBookLineBehaviour* line, Function<void(AUDIO_BUTTON_EVENT)> relay);
    void AddAudio() { _relay(AUDIO_BUTTON_EVENT::ADD); }
    void ReplaceAudio() { _relay(AUDIO_BUTTON_EVENT::REPLACE); }
    void RemoveAudio() { _relay(AUDIO_BUTTON_EVENT::REMOVE); }
    void AddTimeline() { _relay(AUDIO_BUTTON_EVENT::ADD_TIMELINE); }
    void RemoveTimeLine() { _relay(AUDIO_BUTTON_EVENT::REMOVE_TIMELINE); }

private:
    void OnLateFrame() override;
    void OnDisable() override;
    void ShowButtons();

    Needed<Text> _markerRule; // says how many markers the line needs
    Needed<Object> _addButton, _replaceButton, _removeButton, _addMarkerButton, _removeMarkerButton;
    Ref<IBookLineBehaviour> _line;
    uint32_t _watching = 0; // needed to remove this form's listener from _line->_markersChanged
    Function<void(AUDIO_BUTTON_EVENT)> _relay;

    DESCRIBE(IBookAudioInspector, Component, _markerRule, _addButton, _replaceButton, _removeButton, _addMarkerButton,
             _removeMarkerButton, AddAudio, ReplaceAudio, RemoveAudio, AddTimeline, RemoveTimeLine)
};

}
