#include "activities/page/animal_sounds/animal_sounds_ebook_manager.h"
#include "engine/scene/data.h"
#include "engine/sound/speaker.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "templates/reading_books/picture_book/ebook_handler.h"

namespace animal_sounds {

COMPONENT(AnimalSoundsEbookManager);

void AnimalSoundsEbookManager::OnStart()
{
    std::string json, error;
    if (!Files::Read(std::string(PackedFolder) + std::string(_jsonData.ToText()), json) ||
        !FromJson(json, _data, &error))
        LogError("{} can't be read: {}", _jsonData.ToText(), error);
    EBookHandler::OnPageNarrationOver.Add(this, [this] { OnPageNarrationCompleted(); });
}

void AnimalSoundsEbookManager::OnPageNarrationCompleted()
{
    const int page = EBookHandler::instance()->GetCurrentEbookPageNumber();
    if (IsOn() && IsShown() && page > 0 && page <= int(AnimalSounds.size()))
        Start(OnNarationOver(page));
}

Routine AnimalSoundsEbookManager::OnNarationOver(int page)
{
    for (const int trigger : GetjsonData().triggerAtPageNumbers) {
        co_await Seconds(0.75f);
        EBookHandler* book = EBookHandler::instance();
        if (book && book->GetCurrentEbookPageNumber() == page) // else it would cut another page's narration
            book->PlaySFx(AnimalSounds.at(page - 1));
        if (trigger == page) {
            co_await Seconds(5);
            if (!_questionWindow->IsShown())
                Start(Ask());
        }
    }
}

/// Asks the question, then plays the recorded voice that the question is about. Until the question is closed, the book
/// reads nothing out, even if the child has turned the page.
Routine AnimalSoundsEbookManager::Ask()
{
    EBookHandler::instance()->HoldNarration(true);
    _questionWindow->Show();
    co_await NextFrame();
    if (const Speaker* question = _questionWindow->Get<Speaker>())
        co_await Until([question] { return !question->IsPlaying(); });
    if (_questionWindow->IsShown())
        PlayBackAudio();
    co_await Until([this] { return !_questionWindow->IsShown(); });
    Get<Speaker>()->Stop();
    EBookHandler::instance()->HoldNarration(false);
}

void AnimalSoundsEbookManager::PlayBackAudio() { Get<Speaker>()->PlayClip(_recordedAudioFromKid); }

}
