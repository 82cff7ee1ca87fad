#include "content/feedback/reading_popup.h"
#include "content/activity/text_layout/transform_extensions.h"
#include "content/assets/loading_progress.h"
#include "content/designed_page/static_document.h"
#include "core/arabic/rtl_text.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "core/pictures/image_cache.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/slider.h"

COMPONENT(ReadingPopup);

void ReadingPopup::Populate(const ActivityInstruction& activityInstruction)
{
    ClearAll();
    _readingInstruction = activityInstruction;
    _soundButton->SetShown(!activityInstruction.fileName.empty());
    if (activityInstruction.en_text.empty()) { // otherwise, en_text is the name of a picture file
        Switch(View::Text);
        _readingText->SetText(activityInstruction.ar_text);
        Start(ShowFromTop());
    } else {
        Switch(View::Picture);
        _imageCache->LoadImage(StorageAddresses::OfFile("ImagesLibrary/" + activityInstruction.en_text), true);
    }
}

void ReadingPopup::Populate(const StaticPageData& data)
{
    ClearAll();
    _soundButton->Hide();
    Switch(View::Document);
    _isDocumentLoaded = false;
    LoadDocument(data);
    Start(ShowLoading());
}

void ReadingPopup::Switch(View view)
{
    _txtReading->SetShown(view == View::Text);
    _imageReading->SetShown(view == View::Picture);
    _staticDocumentReading->SetShown(view == View::Document);
    _loadingProgress->Hide();
}

void ReadingPopup::ClearAll()
{
    StopAll();
    _readingInstruction = {};
    _readingText->SetText("");
    ClearPicture();
    if (_staticDocument)
        _staticDocument->Destroy();
}

void ReadingPopup::ClearPicture()
{
    _imageCache->DestroyThumnailTexture();
    _imageCache->Get<Image>()->SetTexture({});
}

void ReadingPopup::LoadDocument(const StaticPageData& data)
{
    _staticDocument = TransformExtensions::LoadChildFromTemplatesOfType<StaticDocument>(*_staticDocumentReading);
    _staticDocument->staticPage->OnLoaded.Add(this, [this] { _isDocumentLoaded = true; });
    _staticDocument->staticPage->Populate(data);
}

/// If the popup was closed while a document was loading, ShowLoading() was stopped. It has to start again when the
/// popup is opened again.
void ReadingPopup::OnEnable()
{
    if (_loadingProgress->Owner().IsOn())
        Start(ShowLoading());
}

Routine ReadingPopup::ShowLoading()
{
    constexpr int steps = 5;
    constexpr float stepTime = 0.3f;
    _loadingProgress->Show();
    _loadingProgress->Initialize(steps);
    while (!_isDocumentLoaded) {
        _loadingProgress->Next(nullptr);
        co_await Seconds(stepTime);
    }
    _loadingProgress->Complete(nullptr);
    co_await Seconds(stepTime);
    _loadingProgress->Hide();
}

Routine ReadingPopup::ShowFromTop()
{
    ResetTextReading();
    co_await EndOfFrame(); // now the text has its height
    const Object& text = *_textScroll->_content;
    _textScroll->_uprightBar->SetShown(text.Size()._y > text.Parent()->Size()._y + 1);
    ResetTextReading();
}

void ReadingPopup::ResetTextReading() { _textScroll->SetUpright(1); }
void ReadingPopup::ResetStaticDocument()
{
    if (_staticDocument)
        _staticDocument->ScrollToTop();
}

void ReadingPopup::OnSoundButtonClick()
{
    if (!_readingInstruction.fileName.empty())
        VoiceOverHandler::instance()->PlayVO(_readingInstruction.audioUrl());
}

void ReadingPopup::OnCloseButtonClick()
{
    AudioManager::instance()->StopFeedbackSfx();
    Hide();
    if (onClose)
        onClose();
}
