#include "activities/page/taps/flash_cards.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/tweener/transform_tweener.h"
#include "content/engines/common_game_handler.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace taps {

COMPONENT(FlashTemplate);
COMPONENT(FlashCardMGR);

void FlashTemplate::OnStart()
{
    if (CommonGameHandler* host = CommonGameHandler::instance())
        host->HideBackButton();
    AllCards.resize(PagesData.size());
    for (size_t page = 0; _cardsContainer && page < PagesData.size(); ++page)
        MakeCard(page, *_cardsContainer);
}

FlashCardMGR& FlashTemplate::MakeCard(size_t page, Object& parent)
{
    auto& card = *Copy(*CardSample, &parent).Get<FlashCardMGR>();
    card.Populate(PagesData.at(page));
    card.Show();
    AllCards[page] = &card;
    return card;
}

bool FlashTemplate::AreAllFlipped() const
{
    return std::ranges::all_of(AllCards, [](const Ref<FlashCardMGR>& card) { return card && card->IsFlipped(); });
}

void FlashTemplate::LoadLetterPage()
{
    if (pageNum >= PagesData.size())
        return ShowWinScreen();
    CardsOnCorner->SetShown(pageNum > 3);
    MiddleCards->SetShown(pageNum + 1 < PagesData.size());
    Object& card = MakeCard(pageNum++, *Panel_RunTimeElementsParent).Owner();
    card.MoveFirst();
    card.SetPosition({});
    card.Get<TransformTweener>()->SetTarget(dest);
}

// ---- a card ----

void FlashCardMGR::Populate(const FlashTemplate::PageData& page)
{
    _wordImage->SetText(page.Word);
    _letterImage->SetText(page.Alphabet);
    _wordPicture->SetPicture(page.Picture);
    if (page.CustomizedScale != Point3{})
        _wordImage->Owner().SetScale(page.CustomizedScale);
    if (page.Paper)
        _front->Get<Shape>()->SetColour(*page.Paper);
    WordVo = page.WordVo;
    _isFlipped = false;
}

void FlashCardMGR::MoveCard()
{
    if (!isRotating)
        Start(RotateCard());
}

Routine FlashCardMGR::RotateCard()
{
    const Ref<FlashTemplate> activity = Owner().GetAbove<FlashTemplate>();
    _isFlipped = isRotating = true;
    if (activity->AreAllFlipped())
        activity->Solved();
    PageSounds::Effect(FlipCardSfx);
    co_await Tween::ScaleX(*_cardBg, 0, _fliptTime / 2).Ease(Ease::SineIn); // on a flat screen this looks like turning
    _front->SetShown(!_front->IsOn());
    _back->SetShown(!_back->IsOn());
    co_await Tween::ScaleX(*_cardBg, 1, _fliptTime / 2).Ease(Ease::SineOut);
    if (_back->IsOn() && WordVo)
        PageSounds::Say(WordVo);
    isRotating = false;
    co_await Seconds(WordVo.Seconds());
    if (activity->AreAllFlipped())
        activity->ShowWinScreen();
}

}
