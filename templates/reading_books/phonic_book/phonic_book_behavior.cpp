#include "templates/reading_books/phonic_book/phonic_book_behavior.h"
#include "backend/services/metadata_service.h"
#include "core/audio/audio_manager.h"
#include "engine/ui/devices/hand.h"
#include "templates/reading_books/phonic_book/ebook_behavior.h"

namespace phonic_book {

COMPONENT(PhonicBookBehavior);

/// Unlike other templates, a book that has been read to its end earns three stars.
void PhonicBookBehavior::Load(const ContentMetadata& content, TemplateConfigParams settings,
                              ContentProgressDelegate listener)
{
    Activity::Load(content, std::move(settings),
                   [listener](const ContentMetadata& book, GameplayProgress progress, int, const GamePlayParams*) {
                       if (listener)
                           listener(book, progress, progress == GameplayProgress::Complete ? 3 : 0, nullptr);
                   });
}

void PhonicBookBehavior::PrepareDownloadables()
{
    Activity::PrepareDownloadables();
    for (const PhonicBookPage& page : ActivityInput()._phonicBookPages) {
        for (const PhonicBookText& text : page._phonicBookTexts)
            AddAudioFromFileName(Metadata().GetPBAudible(text._richTextKey)._audioUrl);
        AddImageFromFileName(page._imageFileName);
    }
}

void PhonicBookBehavior::OnDataResolved()
{
    Activity::OnDataResolved();
    HideBackground();
    _book = Copy(*_bookTemplate, &Owner()).Get<EBookBehavior>();
    _book->_backButtonAction = [this] { Leave(); };
    _book->Initialize(ActivityInput()._phonicBookPages, [this] { NoteDone(); });
}

// ---- when the child doesn't turn the page ----

void PhonicBookBehavior::SayTask() { AudioManager::instance()->PlayVOSound(_turnCall); }
bool PhonicBookBehavior::IsWaitingForChild() const { return _book->IsToBeTurned() && !Hand::IsCovered(Owner()); }
float PhonicBookBehavior::Patience() const { return _book->Patience(); }
int PhonicBookBehavior::CurrentStep() const { return _book->CurrentPage(); }
bool PhonicBookBehavior::IsReadAlone() const { return _book->IsSilent(); }
HintSequence PhonicBookBehavior::GetHints() { return _book->ShowTurn(); }

}
