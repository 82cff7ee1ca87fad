#include "games/adventure/proof/late_child.h"
#include "engine/scene/random.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "engine/ui/devices/hand.h"
#include "games/adventure/adventure.h"
#include <algorithm>

namespace adventure {

LateChild::LateChild(bool hasFingers)
    : _hasFingers(hasFingers), _limbs{{"Controller/FirstSteps/ToRight/Hand", 'r', Key::Right},
                                      {"Controller/FirstSteps/ToLeft/Hand", 'l', Key::Left},
                                      {"Controller/FirstSteps/Up/Hand", 'u', Key::Up},
                                      {"Controller/FirstSteps/Over/Run", 'R', Key::Right},
                                      {"Controller/FirstSteps/Over/Leap", 'J', Key::Up},
                                      {"Controller/FirstSteps/Climb/Run", 'C', Key::Right},
                                      {"Controller/FirstSteps/Climb/Leap", 'K', Key::Up},
                                      {"Controller/FirstSteps/Inside/Hand", 'd', Key::Down},
                                      {"Controller/FirstSteps/Throw/Hand", 't'},
                                      {"Advice/Panel/OnClose/Hand", 'x'}}
{
    Input::Reset();
    Input::AllowSeveralTouches(true);
}

LateChild::~LateChild() { Input::Reset(); }

void LateChild::DoAFrame(double frame)
{
    for (int finger = 0; Limb & limb : _limbs) {
        Look(limb);
        for (; !limb._will.empty() && limb._will.front().first < Time::UnscaledNow(); limb._will.pop_front())
            Act(limb, limb._will.front().second, finger);
        ++finger;
    }
    World::Frame(frame);
}

void LateChild::Look(Limb& limb)
{
    const Object* hand = MenuManager::Instance->Find(limb._hand);
    const bool presses = hand && hand->IsShown() && hand->Find("Ring")->Scale()._x > 0.5f;
    if (presses == limb._isShown)
        return;
    limb._isShown = presses;
    if (presses)
        _seen += limb._letter;
    const double before = limb._will.empty() ? 0 : limb._will.back().first;
    limb._will.emplace_back(std::max(Time::UnscaledNow() + Random::Number(0.3f, 0.6f), before), presses);
}

void LateChild::Act(const Limb& limb, bool presses, int finger) const
{
    constexpr float Beside = 60;
    const Object& hand = *MenuManager::Instance->Find(limb._hand);
    if (!_hasFingers && limb._key != Key::None)
        Input::InjectKey(limb._key, presses);
    else if (presses)
        Input::InjectDown(Hand::Middle(hand) + Random::InDisc(Beside), finger);
    else
        Input::InjectUp(finger);
}

}
