#include "body.h"
#include "engine/draw/camera.h"
#include "engine/physics/deep/colliders3.h"
#include "engine/physics/flat/colliders.h"
#include "engine/ui/touching.h"

namespace engine {

class Ears final : public Component, public HearsClick {
public:
    int _clicks = 0;
    Point3 _spot;

private:
    void HearClick(const PointerEvent& event) override
    {
        ++_clicks;
        _spot = event._spot;
    }
    DESCRIBE(Ears, Component)
};
COMPONENT(Ears);

TEST_F(Touching, CollidersTakePressesTheFrontOneFirst)
{
    for (const bool hasPerspective : {false, true}) {
        SCOPED_TRACE(hasPerspective);
        Object& game = Make("game", nullptr);
        Object& eye = Make("eye", &game);
        eye.SetTag("MainCamera");
        eye.SetPosition({0, 0, -10});
        eye.Add<Camera>()._hasPerspective = hasPerspective;
        const auto add = [&](Point3 at) -> Object& {
            Object& object = Make("thing", &game);
            object.SetPosition(at);
            object.Add<Ears>();
            return object;
        };
        Object &card = add({2, 1, 0}), &ball = add({2, 1, 2}), &coin = add({2, 1, 0});
        card.Add<BoxCollider>().SetSize({1, 1});
        ball.Add<SphereCollider>();
        coin.Add<CircleCollider>().SetRadius(0.2f);
        coin.Get<CircleCollider>()->SetTrigger(true);
        const auto clicks = [](Object& object) { return object.Get<Ears>()->_clicks; };
        const Point middle = eye.Get<Camera>()->ToScreen({2, 1, 0}).Flat();
        Tap(middle);
        EXPECT_EQ(clicks(coin), 1) << "drawn later, in the same plane";
        coin.Get<CircleCollider>()->SwitchOn(false);
        Tap(middle);
        EXPECT_EQ(clicks(card), 1);
        EXPECT_LT(Distance(card.Get<Ears>()->_spot, Point3{2, 1, 0}), 0.01f);
        card.SetPosition({2, 1, 9});
        Tap(eye.Get<Camera>()->ToScreen({2, 1, 2}).Flat());
        EXPECT_EQ(clicks(ball), 1);
        ball.Hide();
        Tap(eye.Get<Camera>()->ToScreen({2.45f, 1.45f, 9}).Flat());
        EXPECT_EQ(clicks(card), 2) << "far away, and still where it is seen";
        game.DestroyNow();
        Frames();
    }
}

}
