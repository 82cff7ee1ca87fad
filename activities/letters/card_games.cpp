#include "activities/letters/card_games.h"
#include "activities/page/common/shell/page_sounds.h"
#include "engine/motion/animation.h"
#include "engine/scene/random.h"
#include "engine/ui/button.h"
#include <utility>

namespace letters {

COMPONENT(MatchingAlphabetGameManager);
COMPONENT(MidLetterGameManager);
COMPONENT(CardPageManager);

int MatchingAlphabetGameManager::StarOfPage(int page, int) const
{
    return page == 2 ? 1 : page == 4 ? 2 : page == 5 ? 3 : 0;
}

int MidLetterGameManager::StarOfPage(int page, int pages) const
{
    return pages == 3 ? page : pages == 5 && page % 2 == 1 ? (page + 1) / 2 : 0;
}

void CardGameManager::LoadPage()
{
    if (_pageNumber >= int(_pages.size()))
        return void(After(1, [this] { ShowWinScreen(); }));
    if (_currentPage)
        _currentPage->Destroy();
    _currentPage = &Copy(*_pages.at(size_t(_pageNumber++)), _parent.Get());
}

void CardGameManager::PageSolved()
{
    if (_pageNumber == int(_pages.size()))
        Solved();
}

void CardGameManager::PageOver()
{
    Star->Light(StarOfPage(_pageNumber, int(_pages.size())) - 1);
    LoadPage();
}

void CardGameManager::OnPressResetButton()
{
    if (HasWon())
        return;
    Star->PutOut();
    _pageNumber = 0;
    LoadPage();
}

// ---- a page ----

/// Each wrong card draws from its own share of the other faces, so that no two are alike.
void CardPageManager::OnStart()
{
    const int cards = int(_cards.size()), faces = int(_otherCards.size()), correct = Random::Whole(0, cards);
    for (int place = 0, share = 0; place < cards; ++place) {
        if (place == correct) {
            Deal(*_cards.at(size_t(place)), *_correctCard, true);
            continue;
        }
        const int face = Random::Whole(faces * share / (cards - 1), faces * (share + 1) / (cards - 1));
        Deal(*_cards.at(size_t(place)), *_otherCards.at(size_t(face)), false);
        ++share;
    }
}

void CardPageManager::Deal(Object& card, const Object& face, bool isCorrect)
{
    card._name = isCorrect ? "Correct" : "Wrong";
    Copy(face, &card);
    card.Get<Button>()->_click.Add(this, [this, &card, isCorrect] { OnPressCards(card, isCorrect); });
}

void CardPageManager::Say(Clip clip) const
{
    if (!isPageCharacterSFXPlayed)
        PageSounds::Say(clip);
}

void CardPageManager::OnPressCards(Object& card, bool isCorrect)
{
    card.Get<Animation>()->PlayClip(isCorrect ? "CorrectAnswerEffect" : "WrongAnswerEffect");
    Say(isCorrect ? _cardSFX : _WiggleSFX);
    if (!isCorrect || std::exchange(isPageOver, true))
        return;
    Owner().GetAbove<CardGameManager>()->PageSolved();
    Start(Answer());
}

void CardPageManager::OnPressCharacter()
{
    if (_characterSpeaks)
        Say(_CharacterSFX);
    if (_characterSpeaks || !isPageOver)
        _characterAnimator->PlayClip("OnPressCharacter");
}

Routine CardPageManager::Answer()
{
    if (!_characterSpeaks)
        _characterAnimator->PlayClip("FadeOutCharacter");
    _answerTextAnimator->Show();
    _answerTextAnimator->PlayClip("FadeInAnswer");
    co_await Seconds(1.5f);
    Say(_CharacterSFX);
    isPageCharacterSFXPlayed = true;
    co_await Seconds(2.5f);
    Owner().GetAbove<CardGameManager>()->PageOver();
}

}
