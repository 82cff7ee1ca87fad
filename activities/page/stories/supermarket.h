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

/// The boy who goes shopping, with his cart.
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
    void PutInCart(Picture item); // if the cart is full, the item counts, but isn't shown

    void TakeOverCart(const BoyCtrl& other); // gives this boy's cart the same contents as the other one's
    size_t CartCount() const { return _cartCount; }

private:
    Needed<Animator> Mouth;
    Ref<Animator> Eyes;
    std::vector<Ref<Image>> _cartItems; // the places in the cart; each is hidden until the boy puts something there
    size_t _cartCount = 0;

    DESCRIBE(BoyCtrl, Component, Eyes, Mouth, _cartItems, EyeLookUP, EyeLookFront, WaveAnim, PointAnim, GrabAnim,
             PutInCart)
};

/// Base of two activities in a supermarket. In both, the boy walks in, speaks, shops and pays.
class SupermarketStory : public PageActivity {
public:
    void PlayIntroVo() { _introduction = Start(StartIntroVo()); }
    void PlayItemName(Clip name) { Start(StartPlayingItemName(name)); }
    void PlayCasherVo() { Start(StartPlayingCasherVo()); }
    /// Makes the thing pulse at once, and lets the child tap it. A little later, a hand points at the thing, too.
    void ShowHintWithoutDelay(Ref<Object> thing);
    void Rest(Ref<Object> thing); // the child can't tap the thing any more
    virtual void WalkTo(Ref<Object> place);
    /// Hides the present boy and goes on with `other`, who gets the same things in his cart.
    virtual void SwapCharacter(Ref<BoyCtrl> other);
    HintSequence GetHints() override;

protected:
    virtual void AfterIntroduction() { BeginShopping(); }
    virtual void BeginShopping() = 0;
    virtual void AfterItemName() {}
    virtual bool WavesAtCashier(size_t line) const = 0;

    void OnStart() override;
    void OnFrame() override; // if the child taps the screen, the introduction ends after the current line
    /// Lets the boy say a line. Half a second before the end of the line, his mouth stops moving and the routine ends.
    Routine SpeakLine(Clip line);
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
    std::vector<Clip> _CasherVo; // the lines spoken while the boy pays; the cashier speaks the third one
    Needed<Animator> _ladyMouth;
    float _hintDelay = 1;
    Ref<Object> hintPoint;
    Ref<Job> _comingHint;

    DESCRIBE(SupermarketStory, PageActivity, _boy, _introVOs, _foodList, _CasherVo, _ladyMouth, _hintDelay, PlayIntroVo,
             PlayItemName, PlayCasherVo, ShowHintWithoutDelay, Rest, WalkTo, SwapCharacter)
};

/// The activity with a shopping list. The scene shows the child one thing after another to tap.
class SupermarketTemplate final : public SupermarketStory {
public:
    void PlayMenuVo() { _introduction = Start(StartMenuVo()); }
    void PlayMenuItemVO(int index) { Start(StartPlayingMenuItemVo(size_t(index))); }
    void PlayFruitsVo() { Start(StartPlayingFruitsVo()); }
    /// As soon as the boy has read the current word of the shopping list, the child can tap the thing, and a hand
    /// points at it.
    void ShowHint(Ref<Object> thing);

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

/// The activity without a list. The child sends the boy from one section of the shop to the next, and chooses eleven
/// things.
class SupermarketFreeTemplate final : public SupermarketStory {
public:
    struct Section {
        Needed<Object> button;
        std::vector<Needed<Button>> items; // all things of the section; those in the cart take no touches any more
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
    Maybe<const Section> _currentSection; // the section where the boy is, or to which he is walking
    uint32_t _onReachAction = 0;

    DESCRIBE(SupermarketFreeTemplate, SupermarketStory, _sections, _collectSfx, _casherDest, EnableSection,
             AddItemToCart)
};

}
