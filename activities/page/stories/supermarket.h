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
    void PutInCart(Picture item); // a full cart shows no more

    void TakeOverCart(const BoyCtrl& other);
    size_t CartCount() const { return _cartCount; }

private:
    Needed<Animator> Mouth;
    Ref<Animator> Eyes;
    std::vector<Ref<Image>> _cartItems; // hidden
    size_t _cartCount = 0;

    DESCRIBE(BoyCtrl, Component, Eyes, Mouth, _cartItems, EyeLookUP, EyeLookFront, WaveAnim, PointAnim, GrabAnim,
             PutInCart)
};

/// What both visits share: the boy walks in and speaks, shops, and pays.
class SupermarketStory : public PageActivity {
public:
    void PlayIntroVo() { _introduction = Start(StartIntroVo()); }
    void PlayItemName(Clip name) { Start(StartPlayingItemName(name)); }
    void PlayCasherVo() { Start(StartPlayingCasherVo()); }
    void ShowHintWithoutDelay(Ref<Object> thing); // from now on it can be tapped
    void Rest(Ref<Object> thing);                 // ... and no longer
    virtual void WalkTo(Ref<Object> place);
    virtual void SwapCharacter(Ref<BoyCtrl> other);
    HintSequence GetHints() override;

protected:
    virtual void AfterIntroduction() { BeginShopping(); }
    virtual void BeginShopping() = 0;
    virtual void AfterItemName() {}
    virtual bool WavesAtCashier(size_t line) const = 0;

    void OnStart() override;
    void OnFrame() override;      // who taps has heard enough of the introduction, after the present line
    Routine SpeakLine(Clip line); // his mouth stops half a second before its end, and so does this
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
    std::vector<Clip> _CasherVo; // the third is the lady's
    Needed<Animator> _ladyMouth;
    float _hintDelay = 1;
    Ref<Object> hintPoint;
    Ref<Job> _comingHint;

    DESCRIBE(SupermarketStory, PageActivity, _boy, _introVOs, _foodList, _CasherVo, _ladyMouth, _hintDelay, PlayIntroVo,
             PlayItemName, PlayCasherVo, ShowHintWithoutDelay, Rest, WalkTo, SwapCharacter)
};

/// With a list: the scene leads from one thing to tap to the next.
class SupermarketTemplate final : public SupermarketStory {
public:
    void PlayMenuVo() { _introduction = Start(StartMenuVo()); }
    void PlayMenuItemVO(int index) { Start(StartPlayingMenuItemVo(size_t(index))); }
    void PlayFruitsVo() { Start(StartPlayingFruitsVo()); }
    void ShowHint(Ref<Object> thing); // once the list's item has been read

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

/// Without one: the child sends the boy from section to section and takes what it likes, eleven things in all.
class SupermarketFreeTemplate final : public SupermarketStory {
public:
    struct Section {
        Needed<Object> button;
        std::vector<Needed<Button>> items; // on the shelf as long as they take touches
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
    Maybe<const Section> _currentSection; // where he is, or is going
    uint32_t _onReachAction = 0;

    DESCRIBE(SupermarketFreeTemplate, SupermarketStory, _sections, _collectSfx, _casherDest, EnableSection,
             AddItemToCart)
};

}
