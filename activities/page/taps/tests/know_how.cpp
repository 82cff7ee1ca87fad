#include "tests/walks/know_how.h"
#include "activities/page/taps/memory_cards.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include <utility>

/// Taps two cards that belong together. Such cards have the same name, so their pictures needn't be
/// visible.
static const KnowHow Pairs([] {
    for (const taps::MemoryCardMgr& page : All<taps::MemoryCardMgr>()) {
        const Object* first = nullptr;
        for (const Ref<Object>& card : page.Cards)
            if (card->Get<Button>()->IsUsable() && Hand::CanReach(*card) &&
                (!first || card->NameText() == first->NameText())) {
                Hand::Tap(Hand::Middle(*card));
                if (std::exchange(first, card.Get()))
                    return true;
            }
        return first != nullptr;
    }
    return false;
});
