#pragma once
#include "engine/scene/needed.h"
#include "engine/scene/object.h"
#include <optional>

namespace frog_tap {

/// Moves its object to a place. The object slows down on the way.
class Glider : public Component {
public:
    void Halt() { _goal.reset(); }

protected:
    void OnFrame() override;

    std::optional<Point3> _goal;
    float _speed = 6;

    DESCRIBE(Glider, Component, _speed)
};

class PlatformBehaviour final : public Glider {
public:
    void MoveDown(bool moveOutCamera);

    Point3 _startPosition; // where the first platform is when a game begins; other platforms don't use this

    DESCRIBE(PlatformBehaviour, Glider)
};

/// A container slides in from above and brings the next platform. The platform hangs from the container's first child
/// object, which may swing.
class ContainerBehaviour final : public Glider {
public:
    void SlideIn() { _goal = Point3{0, 2.5f, 0}; }

    DESCRIBE(ContainerBehaviour, Glider)
};

/// A fly to catch. Its parent object is a holder, which hangs from a platform.
class FlyBehaviour final : public Component {
public:
    void FlyDead() { Leave("IsDeath"); }
    void FlyHidden() { Leave("IsDeactivate"); }
    // Puts the fly away until it is needed again. FlyDead and FlyHidden each start an animation, and this function is
    // called at the end of the animation.
    void Restart();
    bool HasLeft() const { return _hasLeft; }

private:
    void Leave(Name how);

    bool _hasLeft = false;

    DESCRIBE(FlyBehaviour, Component, Restart)
};

/// Brings one platform after the other, without end. The containers take turns, and each container brings a few
/// platforms. Some containers swing. When all containers have had a turn, the speed of the swinging changes.
class LevelManager final : public Component {
public:
    void PlaceFirstContainer(const Object& fly);
    void PlacePlatform();
    void Restart();
    void ReplaceFlies(const Object& fly);
    ContainerBehaviour& Container() const { return *_containersCycle.at(size_t(_container)); }
    Object* Offered() const { return _offered.Get(); } // the platform to reach next

    Needed<PlatformBehaviour> _startPlatform;
    Needed<Object> _parentFlies;
    std::vector<Ref<Object>> _platformsList;

    static constexpr int Order = -5; // before ReskinManager, which needs the platforms

private:
    void OnStart() override;
    void UseContainer(int number);
    Point3 OffsetInContainer();
    int FlyGap() const;
    static Object& InstantiateObject(const Object& original, int number, Object& parent);

    Needed<Object> _platform, _parentPlatforms;
    int _amountPlatforms = 3;
    float _minWidthSize = 0.85f, _maxWidthSize = 1.5f;
    float _minX = 0, _maxX = 0, _minY = 0, _maxY = 0;
    std::vector<Ref<ContainerBehaviour>> _containersCycle;
    int _containersPerLevel = 5; // despite the name: how many platforms each container brings
    std::vector<float> _containerSpeed;
    int _minFlyFrequency = 1, _maxFlyFrequency = 1;

    std::vector<Ref<Object>> _fliesList;
    Ref<Object> _offered;
    int _container = 0;
    int _placed = 0;  // how many platforms have been placed since the game began
    int _nextFly = 0; // the number of the platform that gets the next fly, counted from 1
    size_t _counterPlatforms = 0, _counterFlies = 0;

    DESCRIBE(LevelManager, Component, _startPlatform, _parentFlies, _platform, _parentPlatforms, _amountPlatforms,
             _minX, _maxX, _minY, _maxY, _containersCycle, _containersPerLevel, _containerSpeed, _minFlyFrequency,
             _maxFlyFrequency)
};

}
