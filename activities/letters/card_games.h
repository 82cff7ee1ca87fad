#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/page_stars.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Animation;
}

namespace letters {

/// Shows one page of cards after another. After some of the pages, a star lights up. Two games derive from this class.
/// They differ only in which pages earn a star.
class CardGameManager : public PageActivity {
public:
    void PageSolved() override;
    int CurrentStep() const override { return _pageNumber; }
    void PageOver(); // lights a star if the page earns one, then shows the next page
    void OnPressResetButton();

protected:
    /// Returns which star lights up after this page: 1, 2 or 3, or 0 for none. `page` is 1 for the first page. `pages`
    /// says how many pages the game has.
    virtual int StarOfPage(int page, int pages) const = 0;

private:
    void OnStart() override { LoadPage(); }
    void LoadPage();

    Needed<Object> _parent;
    std::vector<Needed<Object>> _pages;
    Needed<PageStars> Star;
    Ref<Object> _currentPage;
    int _pageNumber = 0;

    DESCRIBE(CardGameManager, PageActivity, _parent, _pages, Star, OnPressResetButton)
};

class MatchingAlphabetGameManager final : public CardGameManager {
    int StarOfPage(int page, int pages) const override;
    DESCRIBE(MatchingAlphabetGameManager, CardGameManager)
};

class MidLetterGameManager final : public CardGameManager {
    int StarOfPage(int page, int pages) const override;
    DESCRIBE(MidLetterGameManager, CardGameManager)
};

/// A page with two or three cards, one of which is right. Each time the page is shown, it deals the cards at random and
/// names their objects "Correct" and "Wrong".
class CardPageManager final : public Component, public MustBeOn {
    void OnStart() override;
    void Deal(Object& card, const Object& face, bool isCorrect);
    void OnPressCards(Object& card, bool isCorrect);
    void OnPressCharacter();
    Routine Answer();
    void Say(Clip clip) const;

    std::vector<Needed<Object>> _cards;
    Needed<Object> _correctCard; // what the right card shows; a copy of this object is put on one of _cards
    std::vector<Ref<Object>> _otherCards;
    Needed<Animation> _characterAnimator, _answerTextAnimator;
    Clip _cardSFX, _CharacterSFX, _WiggleSFX;
    /// The "character" is what the page asks about, such as a large letter. True: it speaks when the child taps it, and
    /// stays on the page. False: it fades out after the right answer, and the answer's text takes its place.
    bool _characterSpeaks = false;
    bool isPageOver = false, isPageCharacterSFXPlayed = false;

    DESCRIBE(CardPageManager, Component, _cards, _correctCard, _otherCards, _characterAnimator, _answerTextAnimator,
             _cardSFX, _CharacterSFX, _WiggleSFX, _characterSpeaks, OnPressCharacter)
};

}
