#include "games/adventure/proof/late_child.h"
#include "engine/scene/random.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "engine/ui/devices/hand.h"
#include "games/adventure/adventure.h"

namespace adventure {

LateChild::LateChild(bool hasFingers)
    : _hasFingers(hasFingers),
      _limbs{{"ToRight/Hand", 'r', Key::Right}, {"ToLeft/Hand", 'l', Key::Left}, {"Up/Hand", 'u', Key::Up},
             {"Over/Run", 'R', Key::Right},     {"Over/Leap", 'J', Key::Up},     {"Inside/Hand", 'd', Key::Down}}
{
    Input::Reset();
    Input::AllowSeveralTouches(true);
}

LateChild::~LateChild() { Input::Reset(); }

void LateChild::DoAFrame(double frame)
{
    for (int finger = 0; Limb & limb : _limbs) {
        Look(limb);
        Act(limb, finger++);
    }
    World::Frame(frame);
}

void LateChild::Look(Limb& limb)
{
    const Object* hand = ControllerInput::Instance->Find("FirstSteps")->Find(limb._hand);
    const bool presses = hand && hand->IsShown() && hand->Find("Ring")->Scale()._x > 0.5f;
    if (presses && (limb._sights.empty() || !limb._sights.back().second))
        _seen += limb._letter;
    limb._sights.emplace_back(Time::Now(), presses);
}

void LateChild::Act(Limb& limb, int finger)
{
    constexpr float Beside = 60;
    while (limb._sights.size() > 1 && limb._sights[1].first <= Time::Now() - limb._late)
        limb._sights.pop_front();
    const bool presses = limb._sights.front().first <= Time::Now() - limb._late && limb._sights.front().second;
    if (presses == limb._presses)
        return;
    limb._presses = presses;
    limb._late = Random::Number(0.3f, 0.6f);
    if (!_hasFingers)
        Input::InjectKey(limb._key, presses);
    else if (presses)
        Input::InjectDown(Hand::Middle(*ControllerInput::Instance->Find("FirstSteps")->Find(limb._hand)) +
                              Random::InDisc(Beside),
                          finger);
    else
        Input::InjectUp(finger);
}

}
