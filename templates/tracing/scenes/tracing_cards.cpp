#include "templates/tracing/scenes/tracing_cards.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/tween.h"

namespace tracing {

COMPONENT(TracingCards_MGR);
COMPONENT(CardHolder);

void TracingCards_MGR::OnLetterDone()
{
    _finishEffect->OnSuccessDrag(Item().WorldPosition());
    _stars->Light(StarOfCard());
    After(2, [this] { Item().Get<CardHolder>()->ShowWord(); });
}

int TracingCards_MGR::StarOfCard() const
{
    if (!_IsMultiPages)
        return 1;
    if (Index() == 0)
        return 0;
    if (Index() == ItemCount() / 2)
        return 1;
    return Index() == ItemCount() - 1 ? 2 : -1;
}

void TracingCards_MGR::PlayWordVO()
{
    if (!_IsMultiPages)
        _stars->Light(2);
    if (size_t(Index()) < _wordsVO.size())
        AudioManager::instance()->PlayVOSound(_wordsVO.at(size_t(Index())));
}

Routine CardHolder::FadeIn()
{
    constexpr Colour Faded{151 / 255.f, 63 / 255.f, 215 / 255.f, 0}, Opaque{1, 1, 1, 1};
    TracingCards_MGR& cards = *Owner().GetAbove<TracingCards_MGR>();
    Tween::ColourTo(*_letter, Faded, 1);
    Tween::FadeTo(_picture->Child(0), 1, 1).Delay(1);
    Tween::ColourTo(*_picture, Opaque, 1).Delay(1).Then([&cards] { cards.PlayWordVO(); });
    co_await Seconds(0.5f);
    cards.EraseTraced();
    cards.After(4.5f, [&cards] { cards.LoadNextLetter(); });
}

}
