#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

namespace ebook_editor {

class AudioEditor;
class IBookAudioInspector;
class IBookImageInspector;
class IBookLineBehaviour;
class IBookPopupInspector;
class IBookTextInspector;
class PaperBehaviour;

/// The toolbar. It works on one page at a time, and shows the forms (inspectors) for the page's picture, popup, lines
/// and narration. The popup is an icon on the page: when a child taps it, an exercise opens.
class IBookEditorHUD final : public Component {
public:
    void Populate(PaperBehaviour* paper); // null if the book shows no page
    PaperBehaviour* Paper() const;
    AudioEditor& Player() const;

    // Called by the toolbar's buttons.
    void OnCreateLineButton();
    void OnPressImageButton();
    void OnPressAudioButton();
    void OnPressPopupButton();

    // Called by the page.
    void OnPressLineCallback(IBookLineBehaviour& line);
    void OnPressImageCallback(const std::string& pictureName);
    void OnPressAudioCallback(IBookLineBehaviour* line);
    void OnPressPopupCallback(const ContentDetails& details);

private:
    struct Shown {
        bool _popup = false, _image = false, _audio = false, _text = false;
    };
    void StatusOfInspector(Shown shown);

    Needed<IBookPopupInspector> _popupInspector;
    Needed<IBookImageInspector> _imageInspector;
    Needed<IBookAudioInspector> _audioInspector;
    Needed<IBookTextInspector> _textInspector;
    Needed<AudioEditor> _audioEditor;
    Needed<Button> _audioButton;
    Ref<Button> _popupButton, _lineButton, _imageButton;
    Needed<Object> _noPageHint;
    Ref<PaperBehaviour> _paper;

    DESCRIBE(IBookEditorHUD, Component, _popupInspector, _imageInspector, _audioInspector, _textInspector, _audioEditor,
             _popupButton, _lineButton, _imageButton, _audioButton, _noPageHint, OnCreateLineButton, OnPressImageButton,
             OnPressAudioButton, OnPressPopupButton)
};

}
