#include "tools/static_page/elements/image_editing.h"
#include "core/extensions/strings.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/ui/toggle.h"
#include "tools/editing/missing_files.h"
#include "tools/static_page/frame/static_editor_popups.h"

COMPONENT(ImageElementEditor);
COMPONENT(ImageSubMenu);

void ImageElementEditor::Initialize(BaseSubMenu& menu, SelectionListener onSelection)
{
    ElementEditor::Initialize(menu, std::move(onSelection));
    _emptyMark->SetShown(Record().imageName.empty());
}

static void Write(std::string_view imageName, std::string_view audioName, bool playAnimation, ImageElementData& record)
{
    record.imageName = Trimmed(imageName);
    record.audioName = Trimmed(audioName);
    record.playAnimation = playAnimation;
}

void ImageElementEditor::ApplyImage(std::string_view imageName, std::string_view audioName, bool playAnimation)
{
    Write(imageName, audioName, playAnimation, Record());
    FetchingAgain::Begin();
    Element().ApplyImage(Record().ImageUrl());
    _emptyMark->SetShown(Record().imageName.empty());
}

void ImageElementEditor::ApplyPreserveAspect(bool preserve)
{
    Record().preserveAspect = preserve;
    Element().ApplyPreserveAspect(preserve);
}

// ---- the form ----

void ImageSubMenu::FillControls()
{
    preserveAspectToggle->SetSilently(Shown().Record().preserveAspect);
    SetPickedColor(Shown().Record().hexColor);
}

void ImageSubMenu::EditContent()
{
    const ImageElementData& record = Shown().Record();
    Popups().imageInputPopup->Open(record.imageName, record.audioName, record.playAnimation,
                                   While(this, [this](std::string_view image, std::string_view audio, bool animated) {
                                       OnImageApply(image, audio, animated);
                                   }));
}

void ImageSubMenu::AddFromOpenDialog(BaseElementData& record) const
{
    if (Popups().imageInputPopup->IsShown())
        Popups().imageInputPopup->TellContent([&](std::string_view image, std::string_view audio, bool animated) {
            Write(image, audio, animated, dynamic_cast<ImageElementData&>(record));
        });
}

void ImageSubMenu::OnImageApply(std::string_view imageName, std::string_view audioName, bool playAnimation)
{
    ImageElementEditor* picture = Edited();
    if (!picture)
        return;
    picture->ApplyImage(imageName, audioName, playAnimation);
    TellIfNoPicture(picture->Record().ImageUrl());
    TellIfNoVoice(picture->Record().AudioUrl());
}

void ImageSubMenu::OnPreserveToggleValueChange(bool preserve)
{
    if (ImageElementEditor* picture = Edited())
        picture->ApplyPreserveAspect(preserve);
}
