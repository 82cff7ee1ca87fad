#include "tools/ebook_editor/name_popups.h"
#include "engine/scene/data.h"
#include "engine/ui/typing/input_field.h"
#include "tools/ebook_editor/chosen_look.h"
#include "tools/ebook_editor/ibook_editor.h"
#include <algorithm>

namespace ebook_editor {

COMPONENT(CollectImageData);
COMPONENT(CollectAudioData);

Object& NamePopup::OpenPacked(std::string_view name, const Object& partOfEditor)
{
    Object& popup = Copy(*Packed(name), &IBookEditor::GetTopmostCanvas(partOfEditor));
    popup.Show();
    return popup;
}

void NamePopup::Offer(std::string_view name)
{
    _nameField->SetSilently(name);
    _nameField->Focus();
}

std::string NamePopup::Typed() const { return _nameField->Value(); }

void NamePopup::OnEnable() { IBEditorUtils::IsPopupOn = true; }

/// Cancel and Escape only hide a dialog, so it is destroyed here.
void NamePopup::OnDisable()
{
    IBEditorUtils::IsPopupOn = false;
    Destroy();
}

// ---- a picture ----

CollectImageData& CollectImageData::Open(const Object& partOfEditor)
{
    return *OpenPacked("Tools/CollectImageData", partOfEditor).Get<CollectImageData>();
}

void CollectImageData::Populate(Function<void(std::string)> apply, std::string_view name)
{
    _onPressApply = std::move(apply);
    Offer(name);
}

void CollectImageData::OnPressApply()
{
    if (Typed().empty())
        return;
    _onPressApply(Typed());
    OnPressClose();
}

// ---- a voice ----

CollectAudioData& CollectAudioData::Open(const Object& partOfEditor)
{
    return *OpenPacked("Tools/CollectAudioData", partOfEditor).Get<CollectAudioData>();
}

void CollectAudioData::Populate(Function<void(std::string, AUDIO_MODE)> apply, std::string_view name, AUDIO_MODE mode)
{
    _onPressApply = std::move(apply);
    OnPressMode(mode);
    Offer(name);
}

void CollectAudioData::OnPressMode(AUDIO_MODE mode)
{
    _modeSelected = mode;
    ShowChosen(*_audioByWord, mode == AUDIO_MODE::ByWord);
    ShowChosen(*_audioByLine, mode == AUDIO_MODE::ByLine);
}

static bool Mentions(std::string_view name, std::string_view ending)
{
    return !std::ranges::search(name, ending, {}, [](char letter) {
                return char(std::tolower(uint8_t(letter)));
            }).empty();
}

std::string CollectAudioData::Clip() const
{
    const std::string name = Typed();
    if (name.empty() || Mentions(name, ".mp3"))
        return "";
    return Mentions(name, ".wav") ? name : name + ".wav";
}

void CollectAudioData::OnPressApply()
{
    if (Clip().empty())
        return;
    _onPressApply(Clip(), _modeSelected);
    OnPressClose();
}

}
