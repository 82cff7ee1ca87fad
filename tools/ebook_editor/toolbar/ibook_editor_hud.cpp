#include "tools/ebook_editor/ibook_editor_hud.h"
#include "engine/ui/button.h"
#include "tools/ebook_editor/ib_shortcut_handler.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include "tools/ebook_editor/toolbar/audio_editor.h"
#include "tools/ebook_editor/toolbar/ibook_inspectors.h"
#include "tools/ebook_editor/toolbar/ibook_text_inspector.h"

namespace ebook_editor {

COMPONENT(IBookEditorHUD);

void IBookEditorHUD::Populate(PaperBehaviour* paper)
{
    StatusOfInspector({});
    _audioEditor->Hide();
    // Otherwise, the delete key could delete a line or marker on a page that is no longer shown.
    IBShortcutHandler::Of(*this).CurrentSelectedObject(nullptr);
    _paper = paper;
    _noPageHint->SetShown(!paper);
    for (const Ref<Button>& button : {_popupButton, _lineButton, _imageButton})
        button->SetUsable(paper);
    _audioButton->SetUsable(false);
}

PaperBehaviour* IBookEditorHUD::Paper() const { return _paper.Get(); }
AudioEditor& IBookEditorHUD::Player() const { return *_audioEditor; }

void IBookEditorHUD::StatusOfInspector(Shown shown)
{
    _popupInspector->SetShown(shown._popup);
    _imageInspector->SetShown(shown._image);
    _audioInspector->SetShown(shown._audio);
    _textInspector->SetShown(shown._text);
}

// ---- the toolbar's buttons, which can only be pressed while a page is open ----

void IBookEditorHUD::OnCreateLineButton()
{
    _audioButton->SetUsable(false);
    _paper->CreateLine();
}

void IBookEditorHUD::OnPressImageButton() { _paper->OnPressImage(); }
void IBookEditorHUD::OnPressAudioButton() { _paper->OnPressAudio(); }
void IBookEditorHUD::OnPressPopupButton() { _paper->OnPressPopup(); }

// ---- called by the page ----

template <class Value>
static Function<void(Value)> RelayTo(PaperBehaviour& paper, void (PaperBehaviour::*operation)(Value))
{
    return While(&paper, [&paper, operation](Value value) { (paper.*operation)(value); });
}

void IBookEditorHUD::OnPressLineCallback(IBookLineBehaviour& line)
{
    _audioButton->SetUsable(true);
    const bool showsAudio = _audioInspector->IsShown();
    StatusOfInspector({._audio = showsAudio, ._text = true});
    _textInspector->Populate(line, *_paper);
    if (showsAudio)
        _paper->OnPressAudio();
}

void IBookEditorHUD::OnPressImageCallback(const std::string& pictureName)
{
    _audioButton->SetUsable(false);
    StatusOfInspector({._image = true});
    _imageInspector->Populate(pictureName, RelayTo(*_paper, &PaperBehaviour::ImageInspectorData));
}

void IBookEditorHUD::OnPressAudioCallback(IBookLineBehaviour* line)
{
    StatusOfInspector({._audio = true, ._text = line != nullptr});
    _audioInspector->Populate(line, RelayTo(*_paper, &PaperBehaviour::AudioInspectorData));
}

void IBookEditorHUD::OnPressPopupCallback(const ContentDetails& details)
{
    _audioButton->SetUsable(false);
    StatusOfInspector({._popup = true});
    _popupInspector->Populate(details, RelayTo(*_paper, &PaperBehaviour::PopupInspectorData));
}

}
