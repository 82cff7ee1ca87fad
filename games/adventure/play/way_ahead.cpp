#include "games/adventure/play/way_ahead.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include <algorithm>

namespace adventure {

/// Invisible signs for the tutorial. Each tells which step the hero needs at a place where he can't just run on to the
/// right. The program in maker/, which builds the layouts (levels), puts them there.
class WaySigns final : public Component {
public:
    static inline Ref<WaySigns> Instance;
    std::vector<WayAhead> _signs;

private:
    void OnCreate() override { Instance = this; }

    DESCRIBE(WaySigns, Component, _signs)
};
COMPONENT(WaySigns);

bool IsOnFallingGround()
{
    const Object* ground = Hero().controller->Ground();
    return ground && ground->Get<IFleeting>();
}

/// Returns the next sign near the hero. If he stands, the sign has to be on the same ground. If he is in the air, it
/// has to be on the ground where he would come down.
static WayAhead NextSign(Point feet)
{
    constexpr float Near = 2, Half = 0.5f, Touch = 0.01f;
    const bool stands = Hero().isGrounded();
    WayAhead next{Step::Right, {INFINITY, stands ? feet._y - Half : -INFINITY}};
    for (const WayAhead& sign : WaySigns::Instance->_signs) {
        const Point away = sign._at - feet;
        const bool isHere = away._x > (stands ? -Half : -Touch) && away._x < Near && away._y < Half;
        const bool isHigher = sign._at._y > next._at._y, isAsHigh = sign._at._y == next._at._y;
        if (isHere && (isHigher || (isAsHigh && sign._at._x < next._at._x)))
            next = sign;
    }
    return next;
}

static float NextAnimal(Point feet)
{
    constexpr Point Sees{3, 0.8f};
    float nearest = INFINITY;
    for (const CastHit& hit : Physics::InBox(feet + Sees / 2, Sees, 0, {Layer("Enemies")}))
        if (const float x = hit._object->WorldPosition()._x; x > feet._x && hit._object->Get<IHurting>())
            nearest = std::min(nearest, x);
    return Hero().GodMode ? INFINITY : nearest;
}

/// Finds the next step from what is there now: rafts come and go, gates open, planks and clouds are there or not.
static Step NextStep(Point feet, LayerMask land)
{
    constexpr Point Next{0.7f, 0.8f}, Foot{0.2f, 0.2f}, Jump{4, 4};
    constexpr float Deepest = 30;
    const CastFilter ground{GameManager::Instance->groundLayer, {}, false};
    if (const CastHit next = Physics::Box(feet + Next, Foot, 0, {0, -1}, Deepest, ground))
        return next._distance > 0 ? Step::Right : next._object->GetAbove<IObstacle>() ? Step::Nothing : Step::Over;
    const CastHits things = Physics::InBox(feet + Next + Point{Jump._x / 2, 0}, Jump, 0, {land, {}, false});
    const bool canJump =
        std::ranges::any_of(things, [](const CastHit& hit) { return !hit._object->Get<RaycastController>(); });
    return canJump ? Step::Over : Step::Nothing;
}

WayAhead WayAhead::Look()
{
    constexpr float JumpsFrom = 2.6f; // the animal comes nearer before the child has jumped
    const Point feet = PlaceOf(Hero());
    WayAhead sign = NextSign(feet);
    if (!Hero().isGrounded() || IsOnFallingGround())
        return sign;
    if (sign._hand == Step::Right) {
        // A sign for "right" means that no jump helps here, only something that moves, such as a raft.
        const bool isMarked = sign._at._x < INFINITY;
        const LayerMask land = isMarked ? Layer("Platform") : GameManager::Instance->groundLayer;
        if (const Step step = NextStep(feet, land); step != Step::Right)
            return {step, isMarked ? sign._at : feet};
        sign = {};
    }
    const float animal = NextAnimal(feet);
    return animal < sign._at._x ? WayAhead{Step::Over, {animal - JumpsFrom, feet._y}} : sign;
}

}
