#include "templates/reading_books/phonic_book/page_behavior.h"
#include "backend/services/metadata_service.h"
#include "core/audio/audio_manager.h"
#include "core/pictures/image_cache.h"

namespace phonic_book {

COMPONENT(PageBehavior);

void PageBehavior::Initialize(const PhonicBookPage& page)
{
    for (const PhonicBookText& text : page._phonicBookTexts) {
        const AudibleTextInfo audible = Metadata().GetPBAudible(text._richTextKey);
        if (&text == &page._phonicBookTexts.front())
            _firstText = audible;
        if (audible._letters.empty())
            continue;
        _karokeBehaviors.emplace_back(Copy(*_karokeTemplate, _paper.Back.Get()).Get<KarokeBehavior>())
            ->Populate(text, audible);
    }
    _picture->LoadImage(page.ImageUrl(), false);
}

void PageBehavior::NamePage(int index)
{
    Owner()._name = Name("Page" + std::to_string(index));
    _paper.Front->_name = Name("Front" + std::to_string(index));
    _paper.Back->_name = Name("Back" + std::to_string(index));
}

void PageBehavior::OnPageShow(Action finishListener)
{
    if (!_reading) // the page is already being read if the child has just switched the voice on
        _reading = Start(Read(std::move(finishListener)));
}

void PageBehavior::OnPageHide()
{
    Stop(_reading);
    AudioManager::instance()->StopVoSound();
}

void PageBehavior::StartOver()
{
    _activeKarokeIndex = 0;
    for (const Ref<KarokeBehavior>& line : _karokeBehaviors)
        line->Uncolour();
}

Routine PageBehavior::Read(Action finishListener)
{
    constexpr float TimeToLook = 2; // seconds to look at the picture of a page without lines
    if (_karokeBehaviors.empty()) {
        const Clip narration = co_await FetchNarration(this, _firstText);
        AudioManager::instance()->PlayVOSound(narration);
        co_await Seconds(narration.Seconds() + TimeToLook);
    }
    for (; _activeKarokeIndex < _karokeBehaviors.size(); ++_activeKarokeIndex)
        co_await _karokeBehaviors[_activeKarokeIndex]->HighlightText();
    if (finishListener)
        finishListener();
}

}
