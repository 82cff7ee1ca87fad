#include "templates/letters_words/letter_selection/find_letter_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_option.h"
#include "content/activity/templates_common_data.h"
#include "core/extensions/strings.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "templates/letters_words/glyphs/char_list_handler.h"
#include <algorithm>

namespace letter_selection {

COMPONENT(FindLetterBehaviour);

void FindLetterBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._inputs.size());
    for (const FindLetterInput& page : ActivityInput()._inputs) {
        AddAudioAndImageFromKey(page._word);
        AddAudioFromKey(page._letter);
    }
}

void FindLetterBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    _displaySettings._touchDownHandler = [this](FindLetterSelectBehaviour& tile) { OnIndexClicked(tile); };
    _imageOption = TemplatesCommonData().InstantiateImageOption(*_imageContainer);
    _imageOption->OnClick = [](IActivityOption& picture) { picture.PlayOptionAudio(nullptr); };
    Start(PlayPages());
}

Routine FindLetterBehaviour::PlayPage()
{
    PresentQuestion();
    co_await LetChildSearch();
    co_await SayWord(Page()._letter);
    co_await SayFeedback();
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
}

void FindLetterBehaviour::PresentQuestion()
{
    const AudibleTextInfo word = Metadata().GetAudible(Page()._word);
    _imageContainer->SetShown(!word.GetImageUrl().empty());
    if (_imageContainer->IsOn())
        _imageOption->PopulateFromKey(Page()._word);

    const std::string letter = Metadata().GetAudible(Page()._letter)._letters;
    _glass->SetShown(ConfigParams().IsFeedbackAllowed() && !letter.empty());
    _soughtLetter->SetText(letter);

    _charListHandler->UpdateText(Trimmed(word._letters), false);
    _options.clear();
    for (const Ref<CharListReflector>& glyph : _charListHandler->charListReflectors) {
        auto& tile = glyph->Owner().Add<FindLetterSelectBehaviour>();
        tile.Initialize(_displaySettings, int(_options.size()));
        _options.push_back(&tile);
    }
}

bool FindLetterBehaviour::IsRight(const FindLetterSelectBehaviour& tile) const
{
    return std::ranges::count(Page()._correctIndexes, tile.Index()) > 0;
}

void FindLetterBehaviour::OnIndexClicked(FindLetterSelectBehaviour& tile)
{
    SetUIInteractivity(false);
    _tapped = &tile;
}

Routine FindLetterBehaviour::LetChildSearch()
{
    auto missing = std::ranges::count_if(_options, [this](const auto& tile) { return IsRight(*tile); });
    while (missing > 0) {
        _tapped = nullptr;
        SetUIInteractivity(true);
        co_await Until([this] { return bool(_tapped); });
        ++Progress().TotalAttempts();
        if (IsRight(*_tapped)) {
            _tapped->MarkCorrect();
            if (--missing == 0)
                ClosePage(true);
            co_await SayRight();
            continue;
        }
        _tapped->MarkIncorrect();
        const bool wasLastTry = Progress().TotalAttempts() >= ConfigParams().allowedAttempts;
        if (wasLastTry)
            ClosePage(false);
        Start(SayWrong());
        co_await Seconds(0.5f);
        if (wasLastTry)
            co_return co_await Reveal();
        co_await SayTryAgain();
    }
}

Routine FindLetterBehaviour::Reveal()
{
    co_await Seconds(TemplatesCommonData()._transitionDelay);
    for (const Ref<FindLetterSelectBehaviour>& tile : _options)
        if (IsRight(*tile)) {
            tile->MarkCorrect();
            Tween::Punch(tile->Owner(), 0.3f, 0.5f, 1, 1);
        }
    PlayAudioFromClip(TemplatesCommonData()._tracingSFX, nullptr);
    co_await Seconds(1);
}

}
