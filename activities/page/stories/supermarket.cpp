#include "activities/page/stories/supermarket.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/tweener/transform_tweener.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/input.h"
#include <algorithm>

namespace stories {

COMPONENT(BoyCtrl);
COMPONENT(SupermarketTemplate);
COMPONENT(SupermarketFreeTemplate);

constexpr float MouthRestsEarlier = 0.5f;

void BoyCtrl::StartTalking() { Mouth->SetTrigger("talk"); }
void BoyCtrl::StopTalking() { Mouth->SetTrigger("idle"); }
void BoyCtrl::EyeLookUP() { Eyes->SetTrigger("up"); }
void BoyCtrl::EyeLookFront() { Eyes->SetTrigger("front"); }
void BoyCtrl::WaveAnim() { Get<Animator>()->SetTrigger("wave"); }
void BoyCtrl::PointAnim() { Get<Animator>()->SetTrigger("point"); }
void BoyCtrl::GrabAnim() { Get<Animator>()->SetTrigger("grab"); }

void BoyCtrl::ThinkAnim()
{
    Get<Animator>()->SetTrigger("think");
    Mouth->SetTrigger("think");
}

void BoyCtrl::PutInCart(Picture item)
{
    if (_cartCount++ >= _cartItems.size())
        return;
    Image& slot = *_cartItems.at(_cartCount - 1);
    slot.SetPicture(item);
    slot.Show();
    Tween::Punch(slot.Owner(), 0.6f);
}

void BoyCtrl::TakeOverCart(const BoyCtrl& other)
{
    _cartCount = other._cartCount;
    for (size_t slot = 0; slot < std::min({_cartCount, _cartItems.size(), other._cartItems.size()}); ++slot) {
        _cartItems.at(slot)->SetPicture(other._cartItems.at(slot)->_picture);
        _cartItems.at(slot)->Show();
    }
}

// ---- what both activities share ----

void SupermarketStory::OnStart() { _boy->Get<TransformTweener>()->TweenToTargetTransform(); }

void SupermarketStory::OnFrame()
{
    if (!_introduction || !Input::Pointer()._wentDown)
        return;
    Stop(_introduction);
    Start(EndIntroduction());
}

Routine SupermarketStory::EndIntroduction()
{
    co_await Until([] { return !AudioManager::instance()->IsVoPlaying(); });
    _boy->StopTalking();
    _foodList->TweenToTargetTransform();
    BeginShopping();
}

void SupermarketStory::WalkTo(Ref<Object> place)
{
    _boy->Get<TransformTweener>()->SetTarget(place);
    _boy->Get<TransformTweener>()->TweenToTargetTransform();
}

void SupermarketStory::SwapCharacter(Ref<BoyCtrl> other)
{
    other->TakeOverCart(*_boy);
    _boy->Hide();
    _boy = other;
    _boy->Show();
}

HintSequence SupermarketStory::GetHints()
{
    return hintPoint ? HintSequence().Add(Hint::FromComponent(*hintPoint)) : HintSequence();
}

void SupermarketStory::PointAt(Ref<Object> thing, float delay)
{
    hintPoint = thing;
    Stop(_comingHint);
    _comingHint = After(delay, [thing] {
        if (thing->Get<Graphic>()->_takesTouches)
            PlayHint();
    });
}

void SupermarketStory::ShowHintWithoutDelay(Ref<Object> thing)
{
    Invite(thing);
    PointAt(thing, _hintDelay);
}

/// Lets the child tap the thing, and makes the thing pulse until Rest() is called.
void SupermarketStory::Invite(Ref<Object> thing)
{
    thing->Get<Graphic>()->_takesTouches = true;
    Pulse(*thing, 1.12f, 0.5f, -1);
}

void SupermarketStory::Rest(Ref<Object> thing)
{
    thing->Get<Graphic>()->_takesTouches = false;
    Pulse(*thing, 1, 0, 0);
}

Routine SupermarketStory::SpeakLine(Clip line)
{
    _boy->StartTalking();
    co_await PageSounds::Hear(line, -MouthRestsEarlier);
    _boy->StopTalking();
}

Routine SupermarketStory::StartIntroVo()
{
    constexpr size_t Thought = 1, OfTheList = 2;
    for (size_t line = 0; line < _introVOs.size(); ++line) {
        if (line == OfTheList)
            _foodList->TweenToTargetTransform();
        if (line == Thought) {
            _boy->ThinkAnim();
            co_await Seconds(0.5f);
            co_await PageSounds::Hear(_introVOs.at(line), -MouthRestsEarlier);
            _boy->StopTalking();
        } else
            co_await SpeakLine(_introVOs.at(line));
        co_await Seconds(MouthRestsEarlier + (line + 1 < _introVOs.size() ? 0.75f : 0.5f));
    }
    if (_introVOs.size() <= OfTheList)
        _foodList->TweenToTargetTransform();
    AfterIntroduction();
}

Routine SupermarketStory::StartPlayingItemName(Clip name)
{
    co_await SpeakLine(name);
    AfterItemName();
}

Routine SupermarketStory::StartPlayingCasherVo()
{
    constexpr size_t OfTheLady = 2;
    Solved();
    for (size_t line = 0; line < _CasherVo.size(); ++line) {
        if (WavesAtCashier(line))
            _boy->WaveAnim();
        if (line == OfTheLady) {
            _ladyMouth->SetTrigger("talk");
            co_await PageSounds::Hear(_CasherVo.at(line), -MouthRestsEarlier);
            _ladyMouth->SetTrigger("idle");
        } else
            co_await SpeakLine(_CasherVo.at(line));
        co_await Seconds(1);
    }
    co_await Seconds(1);
    Win();
    co_await Seconds(2);
    ExitGame();
}

// ---- with a list ----

void SupermarketTemplate::AfterIntroduction() { _ReadMenu ? PlayMenuVo() : BeginShopping(); }

Routine SupermarketTemplate::StartMenuVo()
{
    for (size_t item = 0; item < _menuItemsVo.size(); ++item) {
        if (item % 3 == 0)
            _boy->WaveAnim();
        co_await SpeakLine(PageSounds::From(_menuItemsVo, item));
        co_await Seconds(1);
    }
    BeginShopping();
}

Routine SupermarketTemplate::StartPlayingMenuItemVo(size_t index)
{
    currentIndx = index;
    co_await Seconds(2.5f);
    co_await SpeakLine(PageSounds::From(_menuItemsReadVo, index));
    _boy->EyeLookFront();
}

void SupermarketTemplate::ShowHint(Ref<Object> thing)
{
    After(PageSounds::From(_menuItemsReadVo, currentIndx).Seconds() + 2.5f, [this, thing] {
        Invite(thing);
        PointAt(thing, 0);
    });
}

Routine SupermarketTemplate::StartPlayingFruitsVo()
{
    for (const Clip& line : _fruitsVo) {
        _boy->WaveAnim();
        co_await SpeakLine(line);
        co_await Seconds(1);
    }
    ShowHintWithoutDelay(_fruitsBtn);
}

// ---- without a list ----

/// The first item that is still on its shelf, or null if the section is used up.
static Object* NextItem(const SupermarketFreeTemplate::Section& section)
{
    for (const Ref<Button>& item : section.items)
        if (item->Get<Graphic>()->_takesTouches)
            return &item->Owner();
    return nullptr;
}

bool SupermarketFreeTemplate::IsCartFull() const { return _boy->CartCount() >= 11; }

void SupermarketFreeTemplate::OnStart()
{
    CloseShelves();
    AwaitArrivals();
    SupermarketStory::OnStart();
}

void SupermarketFreeTemplate::AwaitArrivals()
{
    _onReachAction = _boy->Get<TransformTweener>()->AddActionOnTargetReached(this, [this] { OnArrival(); });
}

void SupermarketFreeTemplate::OnArrival()
{
    if (IsCartFull())
        PlayCasherVo();
    else if (_currentSection)
        ActivateOtherSections();
    else
        PlayIntroVo();
}

void SupermarketFreeTemplate::WalkTo(Ref<Object> place)
{
    if (IsCartFull()) // then the place is the till
        Solved();
    SupermarketStory::WalkTo(place);
}

void SupermarketFreeTemplate::SwapCharacter(Ref<BoyCtrl> other)
{
    _boy->Get<TransformTweener>()->RemoveActionOnTargetReached(_onReachAction);
    SupermarketStory::SwapCharacter(other);
    AwaitArrivals();
    PageSounds::Say(PageSounds::From(_introVOs, 1));
}

void SupermarketFreeTemplate::CloseShelves()
{
    for (const Section& section : _sections) {
        Rest(section.button);
        for (const Ref<Button>& item : section.items)
            item->SetUsable(false);
    }
}

void SupermarketFreeTemplate::EnableSection(int section)
{
    CloseShelves();
    PageSounds::Effect(_collectSfx); // answers the tap, as the boy says nothing on his way
    _currentSection = &_sections.at(size_t(section));
}

void SupermarketFreeTemplate::ActivateOtherSections()
{
    for (const Section& section : _sections) {
        const bool isHere = &section == _currentSection;
        section.button->Get<Graphic>()->_takesTouches = !isHere && NextItem(section);
        for (const Ref<Button>& item : section.items)
            item->SetUsable(isHere);
    }
    ShowItemHint();
}

void SupermarketFreeTemplate::ShowItemHint()
{
    if (IsCartFull())
        return;
    if (Object* item = _currentSection ? NextItem(*_currentSection) : nullptr)
        return PointAt(item, 1);
    for (const Section& section : _sections)
        if (NextItem(section))
            return PointAt(section.button, 1);
}

void SupermarketFreeTemplate::AddItemToCart(Picture item)
{
    _boy->PutInCart(item);
    PageSounds::Effect(_collectSfx);
    if (!IsCartFull())
        return;
    CloseShelves();
    ShowHintWithoutDelay(_casherDest);
}

}
