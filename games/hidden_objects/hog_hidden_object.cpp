#include "games/hidden_objects/hog_hidden_object.h"
#include "engine/motion/animation.h"
#include "engine/ui/image.h"
#include "games/kit/meters.h"

namespace hidden_objects {

COMPONENT(Things);
COMPONENT(HOGHiddenObject);

void HOGHiddenObject::Appear(const Thing& thing, float delay)
{
    Find<Image>("Picture")->SetPicture(thing._MySprite);
    After(delay, [this] { Get<Animation>()->PlayClip("Intro"); });
}

void HOGHiddenObject::Hidden(float clickRadius)
{
    isHidden = true;
    Find("Reach")->SetSize(Owner().Size() * (2 * clickRadius));
    Find("Reach")->Show();
}

void HOGHiddenObject::ObjectHint() { Get<Animation>()->PlayClip("Hint"); }

void HOGHiddenObject::HearDown(const PointerEvent& event)
{
    isHidden = false;
    Find("Reach")->Hide();
    Owner().SetParent(Owner().Parent()->Parent(), Keep::World); // so that it stays when the rest falls down
    Burst("Stars", Owner(), 1.5f);
    Get<Animation>()->PlayClip("Find");
    Owner().DestroyAfter(Get<Animation>()->Length("Find"));
    Found.Raise(event._position);
}

void HOGHiddenObject::Tumble(Point speed, float spin)
{
    isHidden = false;
    Find("Reach")->Hide();
    Owner().DestroyAfter(3);
    Start(Fall(speed, spin));
}

Routine HOGHiddenObject::Fall(Point speed, float spin)
{
    constexpr float Gravity = 2160;
    for (float angle = Owner().Angles()._z;; co_await NextFrame()) {
        speed._y -= Gravity * Time::Frame();
        Owner().SetAnchored(Owner().Anchored() + speed * Time::Frame());
        Owner().SetAngle(angle += spin * Time::Frame());
    }
}

}
