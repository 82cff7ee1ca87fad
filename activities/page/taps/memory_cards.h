#pragma once
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/needed.h"

class PageStars;

namespace taps {

/// A memory game. Each page has more pairs of cards than the page before.
class MemoryGameTemplate final : public PagedActivity {
public:
    void AddStar(int star);
    void PlayDoneSFX() const;

private:
    void OnStart() override;
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }

    std::vector<Ref<Object>> Pages;
    Clip DoneSFX;
    Ref<PageStars> _stars; // may be null; the first star is lit from the beginning

    DESCRIBE(MemoryGameTemplate, PagedActivity, Pages, DoneSFX, _stars)
};

/// A page of cards. Two cards whose objects have the same name are a pair. The first child object of a card is its
/// face. The cards are shuffled each time, and in the beginning all faces are visible for a while.
class MemoryCardMgr final : public Component, public ChecksItself {
public:
    void SelectCard(Ref<Object> card);

    std::vector<Needed<Object>> Cards;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    Routine FlipAllBack();
    Routine getBackToBlack(Ref<Object> first, Ref<Object> second);
    Routine ReActivateRemainedCards();
    void LetCardsBeTapped(bool may) const;

    Clip CardFlipSfx, _sfxCorrectAnswer;

    Ref<Object> FlippedCard; // the first card of a pair, while the child looks for the second one
    size_t done = 0;

    DESCRIBE(MemoryCardMgr, Component, Cards, CardFlipSfx, _sfxCorrectAnswer, SelectCard)
};

}
