#include "activities/page/taps/memory_cards.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/page_stars.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/collections.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace taps {

COMPONENT(MemoryGameTemplate);
COMPONENT(MemoryCardMgr);

void MemoryGameTemplate::OnStart()
{
    PagedActivity::OnStart();
    AddStar(0);
}

void MemoryGameTemplate::AddStar(int star)
{
    if (_stars && _stars->LitCount() <= star)
        _stars->Light(star);
}

void MemoryGameTemplate::PlayDoneSFX() const { PageSounds::Say(DoneSFX); }

// ---- a page ----

static void TurnBack(Object& card)
{
    card.Get<Animator>()->SetTrigger("flipback");
    card.Child(0).Hide();
}

void MemoryCardMgr::FindMistakes(std::vector<std::string>& mistakes) const
{
    for (const Ref<Object>& card : Cards)
        if (card && std::ranges::count_if(Cards, [&card](const Ref<Object>& other) {
                        return other && other->_name == card->_name;
                    }) % 2)
            mistakes.push_back("Cards: a card named " + std::string(card->NameText()) + " has no partner");
}

void MemoryCardMgr::OnStart()
{
    std::vector<Point3> places;
    for (const Ref<Object>& card : Cards)
        places.push_back(card->Position());
    Shuffle(places);
    for (size_t i = 0; i < Cards.size(); ++i)
        Cards[i]->SetPosition(places[i]);
    Start(FlipAllBack());
}

void MemoryCardMgr::LetCardsBeTapped(bool may) const
{
    for (const Ref<Object>& card : Cards)
        card->Get<Graphic>()->_takesTouches = may;
}

Routine MemoryCardMgr::FlipAllBack()
{
    LetCardsBeTapped(false);
    co_await Seconds(0.5f);
    for (const Ref<Object>& card : Cards) {
        card->Child(0).Get<Speaker>()->SwitchOn(false);
        card->Child(0).Show();
    }
    co_await Seconds(5);
    for (const Ref<Object>& card : Cards) {
        TurnBack(*card);
        card->Child(0).Get<Speaker>()->SwitchOn(true);
    }
    co_await Seconds(1);
    LetCardsBeTapped(true);
}

void MemoryCardMgr::SelectCard(Ref<Object> card)
{
    card->Get<Animator>()->SetTrigger("selected");
    card->Get<Graphic>()->_takesTouches = false;
    PageSounds::Effect(CardFlipSfx);
    After(0.5f, [card] { card->Child(0).Show(); });
    const Ref<Object> first = FlippedCard;
    FlippedCard = first ? Ref<Object>() : card;
    if (!first)
        return;
    LetCardsBeTapped(false);
    if (first->NameText() != card->NameText())
        return void(Start(getBackToBlack(first, card)));
    for (const Ref<Object>& found : {first, card})
        found->Get<Button>()->SetUsable(false);
    done += 2;
    if (done == Cards.size())
        Owner().GetAbove<MemoryGameTemplate>()->PageSolved();
    Start(ReActivateRemainedCards());
}

Routine MemoryCardMgr::getBackToBlack(Ref<Object> first, Ref<Object> second)
{
    co_await Seconds(2);
    TurnBack(*first);
    TurnBack(*second);
    PageSounds::Wrong();
    co_await Seconds(1);
    LetCardsBeTapped(true);
}

Routine MemoryCardMgr::ReActivateRemainedCards()
{
    const Ref<MemoryGameTemplate> activity = Owner().GetAbove<MemoryGameTemplate>();
    co_await Seconds(1.5f);
    AudioManager::instance()->PlaySecondarySFXSound(_sfxCorrectAnswer);
    LetCardsBeTapped(true);
    if (done == 4 || done == 6)
        activity->AddStar(int(done) / 2 - 1);
    if (done < Cards.size())
        co_return;
    co_await Seconds(1);
    activity->PlayDoneSFX();
    co_await Seconds(1);
    activity->LoadShapePage();
}

}
