#include "activities/discovery/bubbles.h"
#include "core/extensions/collections.h"
#include "engine/scene/random.h"
#include <cmath>

namespace under_water {

COMPONENT(Bubble);
COMPONENT(BubbleGenerator);

void Bubble::Rise(Point from, float scale, float sway, float speed)
{
    _at = from;
    XSpeed = sway;
    YSpeed = speed;
    Owner().SetScale(scale);
    Owner().SetAnchored(from);
    Show();
}

void Bubble::OnFrame()
{
    _at = _at + Point{XSpeed * float(std::sin(Time::Now())), YSpeed} * Time::Frame();
    Owner().SetAnchored(_at);
    if (_at._y > Owner().Parent()->Size()._y * 0.6f)
        Hide();
}

void BubbleGenerator::OnStart()
{
    for (int n = 0; n < amountToPool; ++n)
        for (const Ref<Object>& item : itemsToPool)
            pooledObjects.push_back(Copy(*item, &Owner()).Get<Bubble>());
    for (size_t spot = 0; spot < BubblePosition.size(); ++spot)
        Start(BubbleAt(BubblePosition[spot], spot % 3 == 0));
}

Bubble* BubbleGenerator::GetPooledObject() const
{
    const size_t first = size_t(Random::Whole(0, int(pooledObjects.size())));
    for (size_t n = 0; n < pooledObjects.size(); ++n)
        if (Bubble& bubble = *InTurn(pooledObjects, first + n); !bubble.Owner().IsOn())
            return &bubble;
    return nullptr;
}

Routine BubbleGenerator::BubbleAt(Ref<Object> spot, bool isLively)
{
    for (;;) {
        co_await Seconds(isLively ? 1 : 2);
        if (Bubble* bubble = GetPooledObject())
            bubble->Rise(spot->Anchored(), Random::Number(0.3f, 0.7f), isLively ? Random::Number(0, 120) : 0,
                         Random::Number(70, isLively ? 110 : 85));
    }
}

void BubbleGenerator::CreateBubbles(Point screen)
{
    const Point3 finger = Owner().ToLocal({screen._x, screen._y, 0});
    for (const Point beside : {Point{14, 0}, {-14, 0}, {0, 14}, {-14, -14}, {14, -14}})
        if (Bubble* bubble = GetPooledObject())
            bubble->Rise(Point{finger._x, finger._y} + beside, Random::Number(0.1f, 0.3f), Random::Number(0, 120),
                         Random::Number(140, 250));
}

}
