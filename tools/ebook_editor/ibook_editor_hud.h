#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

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

/// The toolbar. It stands between the page that it is wired to and the four inspectors.
class IBookEditorHUD final : public Component {
public:
    void Populate(PaperBehaviour* paper); // none: the book has no page on show
    PaperBehaviour* Paper() const;
    AudioEditor& Player() const;

    // Its buttons.
    void OnCreateLineButton();
    void OnPressImageButton();
    void OnPressAudioButton();
    void OnPressPopupButton();

    // What the page answers.
    void OnPressLineCallback(IBookLineBehaviour& line);
    void OnPressImageCallback(const std::string& pictureName);
    void OnPressAudioCallback(IBookLineBehaviour* line);
    void OnPressPopupCallback(const ContentDetails& details);

private:
    struct Shown {
        bool _popup = false, _image = false, _audio = false, _text = false;
    };
    void StatusOfInspector(Shown shown);

    Ref<IBookPopupInspector> _popupInspector;
    Ref<IBookImageInspector> _imageInspector;
    Ref<IBookAudioInspector> _audioInspector;
    Ref<IBookTextInspector> _textInspector;
    Ref<AudioEditor> _audioEditor;
    Ref<Button> _popupButton, _lineButton, _imageButton, _audioButton;
    Ref<Object> _noPageHint;
    Ref<PaperBehaviour> _paper;

    DESCRIBE(IBookEditorHUD, Component, _popupInspector, _imageInspector, _audioInspector, _textInspector, _audioEditor,
             _popupButton, _lineButton, _imageButton, _audioButton, _noPageHint, OnCreateLineButton, OnPressImageButton,
             OnPressAudioButton, OnPressPopupButton)
};

}
