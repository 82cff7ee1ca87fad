#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

class TransformTweener;
namespace engine {
class Animator;
class Button;
class Image;
}

namespace stories {

/// The boy with his cart.
class BoyCtrl final : public Component {
public:
    void StartTalking();
    void StopTalking();
    void EyeLookUP();
    void EyeLookFront();
    void ThinkAnim();
    void WaveAnim();
    void PointAnim();
    void GrabAnim();
    void PutInCart(Picture item); // a full cart shows no further items

    void TakeOverCart(const BoyCtrl& other);
    size_t CartCount() const { return _cartCount; }

private:
    Needed<Animator> Mouth;
    Ref<Animator> Eyes;
    std::vector<Ref<Image>> _cartItems; // each is hidden until something is put in
    size_t _cartCount = 0;

    DESCRIBE(BoyCtrl, Component, Eyes, Mouth, _cartItems, EyeLookUP, EyeLookFront, WaveAnim, PointAnim, GrabAnim,
             PutInCart)
};

/// Base of the two visits to the supermarket: the boy walks in and speaks, shops, and pays.
class SupermarketStory : public PageActivity {
public:
    void PlayIntroVo() { _introduction = Start(StartIntroVo()); }
    void PlayItemName(Clip name) { Start(StartPlayingItemName(name)); }
    void PlayCasherVo() { Start(StartPlayingCasherVo()); }
    void ShowHintWithoutDelay(Ref<Object> thing); // the thing can be tapped from now on
    void Rest(Ref<Object> thing);                 // the thing can't be tapped any more
    virtual void WalkTo(Ref<Object> place);
    virtual void SwapCharacter(Ref<BoyCtrl> other);
    HintSequence GetHints() override;

protected:
    virtual void AfterIntroduction() { BeginShopping(); }
    virtual void BeginShopping() = 0;
    virtual void AfterItemName() {}
    virtual bool WavesAtCashier(size_t line) const = 0;

    void OnStart() override;
    void OnFrame() override;      // a tap ends the introduction, after the current line
    Routine SpeakLine(Clip line); // ends half a second before the line does, when the boy's mouth stops
    static void Invite(Ref<Object> thing);
    void PointAt(Ref<Object> thing, float delay);

    Needed<BoyCtrl> _boy;
    std::vector<Clip> _introVOs;
    Ref<Job> _introduction;

private:
    Routine StartIntroVo();
    Routine EndIntroduction();
    Routine StartPlayingItemName(Clip name);
    Routine StartPlayingCasherVo();

    Needed<TransformTweener> _foodList;
    std::vector<Clip> _CasherVo; // the cashier speaks the third line
    Needed<Animator> _ladyMouth;
    float _hintDelay = 1;
    Ref<Object> hintPoint;
    Ref<Job> _comingHint;

    DESCRIBE(SupermarketStory, PageActivity, _boy, _introVOs, _foodList, _CasherVo, _ladyMouth, _hintDelay, PlayIntroVo,
             PlayItemName, PlayCasherVo, ShowHintWithoutDelay, Rest, WalkTo, SwapCharacter)
};

/// The visit with a shopping list: the scene leads the child from one thing to tap to the next.
class SupermarketTemplate final : public SupermarketStory {
public:
    void PlayMenuVo() { _introduction = Start(StartMenuVo()); }
    void PlayMenuItemVO(int index) { Start(StartPlayingMenuItemVo(size_t(index))); }
    void PlayFruitsVo() { Start(StartPlayingFruitsVo()); }
    void ShowHint(Ref<Object> thing); // after the boy has read the list's item

private:
    void AfterIntroduction() override;
    void BeginShopping() override { ShowHintWithoutDelay(_menuButtons.at(0)); }
    bool WavesAtCashier(size_t line) const override { return line == 3; }
    Routine StartMenuVo();
    Routine StartPlayingMenuItemVo(size_t index);
    Routine StartPlayingFruitsVo();

    Needed<Object> _fruitsBtn;
    bool _ReadMenu = false;
    std::vector<Clip> _menuItemsVo, _menuItemsReadVo, _fruitsVo;
    std::vector<Needed<Object>> _menuButtons;
    size_t currentIndx = 0;

    DESCRIBE(SupermarketTemplate, SupermarketStory, _fruitsBtn, _ReadMenu, _menuItemsVo, _menuItemsReadVo, _fruitsVo,
             _menuButtons, PlayMenuVo, PlayMenuItemVO, PlayFruitsVo, ShowHint)
};

/// The visit without a list: the child sends the boy from section to section, and takes eleven things that it likes.
class SupermarketFreeTemplate final : public SupermarketStory {
public:
    struct Section {
        Needed<Object> button;
        std::vector<Needed<Button>> items; // an item that takes touches is still on the shelf
        DESCRIBE_RECORD(Section, button, items)
    };
    void EnableSection(int section);
    void AddItemToCart(Picture item);
    void WalkTo(Ref<Object> place) override;
    void SwapCharacter(Ref<BoyCtrl> other) override;

private:
    void OnStart() override;
    void BeginShopping() override { ActivateOtherSections(); }
    void AfterItemName() override { ShowItemHint(); }
    bool WavesAtCashier(size_t) const override { return true; }
    bool IsCartFull() const;
    void AwaitArrivals();
    void OnArrival();
    void CloseShelves();
    void ActivateOtherSections();
    void ShowItemHint();

    std::vector<Section> _sections;
    Clip _collectSfx;
    Needed<Object> _casherDest;
    Maybe<const Section> _currentSection; // where the boy is, or is going
    uint32_t _onReachAction = 0;

    DESCRIBE(SupermarketFreeTemplate, SupermarketStory, _sections, _collectSfx, _casherDest, EnableSection,
             AddItemToCart)
};

}
