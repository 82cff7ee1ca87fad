#include "games/rocket_run/scenery.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "games/kit/chance.h"
#include "games/rocket_run/rr_ui_manager.h"

namespace rocket_run {

float HalfDisplayWidth() { return Camera::Main()->_size * Camera::Main()->Aspect(); }

float HeightOverCamera(const Object& object)
{
    return object.WorldPosition()._y - Camera::Main()->Owner().WorldPosition()._y;
}

// ---- camera ----

void RRCameraFollowTarget::OnLateFrame()
{
    if (IsPlaying())
        MoveTo(Lerp(Owner().Position().Flat(), _target->Position().Flat() + _offset, _speed * Time::Frame()));
}

void RRCameraFollowTarget::MoveTo(Point place)
{
    Owner().SetPosition({place._x, place._y, Owner().Position()._z});
    _stars->Get<Sprite>()->SetOffset(place * _starsSlide);
}

// ---- walls ----

void WallManager::OnStart()
{
    for (int i = 0; i < 2 * _numOfWalls; ++i)
        Copy(*_wallPrefab, &Owner());
    ResetWalls();
}

void WallManager::ResetWalls()
{
    for (size_t i = 0; i < Owner().ChildCount(); ++i) {
        const float side = i % 2 ? 1 : -1;
        Owner().Child(i).SetPosition({side * HalfDisplayWidth() * float(_mapWidth), _wallHeight * float(i / 2), 0});
        Owner().Child(i).SetScale({-side, 1, 1});
    }
}

/// A segment of the left wall; the right one is its mirror image.
class Wall final : public Component {
    void OnStart() override { ResetObjects(); }

    void OnFrame() override
    {
        constexpr float LeftBehind = 45;
        const float above = HeightOverCamera(Owner());
        if (std::abs(above) <= LeftBehind || !IsPlaying())
            return;
        Owner().SetPosition(Owner().Position() + Point3{0, (above > 0 ? -2 : 2) * Height(), 0});
        ResetObjects();
    }

    void ResetObjects() const
    {
        Strew(_rocks, {1.8f, 2.6f}, 1);
        Strew(_shadows, {0.5f, 1.87f}, 0.5f);
        Strew(_objects, {0.5f, 2.5f}, 0.5f);
        for (const Ref<Object>& object : _objects)
            object->SetShown(Random::Chance(0.5f));
    }

    static void Strew(const std::vector<Ref<Object>>& things, Point across, float smallest)
    {
        for (const Ref<Object>& thing : things) {
            thing->SetPosition({GameKit::Within(across), Random::Number(-0.5f, 0.5f) * Height(), 0});
            thing->SetScale(Random::Number(smallest, 1));
        }
    }

    static float Height() { return WallManager::instance()->WallHeight(); }

    std::vector<Ref<Object>> _rocks, _shadows, _objects;

    DESCRIBE(Wall, Component, _rocks, _shadows, _objects)
};

// ---- decoration ----

class ObstacleRotation final : public Component {
    void OnStart() override
    {
        Owner().SetAngle(float(Random::Whole(0, 90)));
        _speed = Random::Number(_minSpeed, _maxSpeed);
    }
    void OnFrame() override { Owner().SetAngle(Owner().Angles()._z + _speed * Time::Frame()); }
    float _minSpeed = 0, _maxSpeed = 0, _speed = 0;

    DESCRIBE(ObstacleRotation, Component, _minSpeed, _maxSpeed)
};

/// Shows a random picture from its list, but never the last one: Random::Whole() excludes its upper limit.
class RandomSprite final : public Component {
    void OnStart() override
    {
        Get<Sprite>()->SetPicture(_sprites.at(size_t(Random::Whole(0, int(_sprites.size()) - 1))));
    }
    std::vector<Picture> _sprites;

    DESCRIBE(RandomSprite, Component, _sprites)
};

class SpaceDot final : public Component {
    void OnStart() override { Get<Sprite>()->SetTint(GameKit::OneOf(_colors)); }
    std::vector<Colour> _colors;

    DESCRIBE(SpaceDot, Component, _colors)
};

COMPONENT(RRCameraFollowTarget);
COMPONENT(WallManager);
COMPONENT(Wall);
COMPONENT(ObstacleRotation);
COMPONENT(RandomSprite);
COMPONENT(SpaceDot);

}
