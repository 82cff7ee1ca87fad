#include "games/frog_tap/level_manager.h"
#include "core/extensions/collections.h"
#include "engine/motion/animator.h"
#include "games/frog_tap/game_controller.h"
#include "games/frog_tap/scenery.h"
#include "games/host/sound/audio_controller.h"
#include <algorithm>

namespace frog_tap {

COMPONENT(PlatformBehaviour);
COMPONENT(ContainerBehaviour);
COMPONENT(FlyBehaviour);
COMPONENT(LevelManager);

static Rectangle Field() { return GameController::instance()._cameraControl->GetBounds(); }

/// Moves an object into a store, far outside the view.
static void PutAway(Object& object, Object& store)
{
    object.SetParent(&store, Keep::Local);
    object.SetPosition({});
    object.SetScale(1);
}

void Glider::OnFrame()
{
    if (!_goal)
        return;
    const Point3 way = *_goal - Owner().WorldPosition();
    if (Dot(way, way) <= 0.001f)
        return Halt();
    Owner().SetWorldPosition(Owner().WorldPosition() + way * std::min(Time::Frame() * _speed, 1.f));
}

void PlatformBehaviour::MoveDown(bool moveOutCamera)
{
    _goal = Point3{Owner().WorldPosition()._x, moveOutCamera ? Field()._y - 1.5f : -2.7f, 0};
}

void FlyBehaviour::Leave(Name how)
{
    _hasLeft = true;
    Owner().Parent()->SetParent(GameController::instance()._levelManager->_parentFlies.Get(), Keep::World);
    Get<Animator>()->SetBool(how, true);
}

void FlyBehaviour::Restart()
{
    _hasLeft = false;
    PutAway(*Owner().Parent(), *GameController::instance()._levelManager->_parentFlies);
    Get<Animator>()->SetBool("IsDeath", false);
    Get<Animator>()->SetBool("IsDeactivate", false);
}

// ---- bringing the platforms ----

void LevelManager::OnStart()
{
    constexpr float NarrowestByDifficulty[] = {0.85f, 0.75f, 0.65f};
    _minWidthSize = NarrowestByDifficulty[UIController::_uiController->GetDifficultyIndex()];
    for (int i = 0; i < _amountPlatforms; ++i)
        _platformsList.push_back(&InstantiateObject(*_platform, i, *_parentPlatforms));
    AudioController::Current().PlayTutorialAudio(0);
}

Object& LevelManager::InstantiateObject(const Object& original, int number, Object& parent)
{
    Object& copy = CopyTo(original, &parent, {});
    copy._name = Name(std::string(original.NameText()) + std::to_string(number));
    return copy;
}

void LevelManager::PlaceFirstContainer(const Object& fly)
{
    for (int i = 0; i < _amountPlatforms; ++i)
        _fliesList.push_back(&InstantiateObject(fly, i, *_parentFlies));
    Restart();
}

void LevelManager::ReplaceFlies(const Object& fly)
{
    if (_fliesList.at(0)->Origin() == fly._name)
        return;
    for (int i = 0; Ref<Object> & holder : _fliesList) {
        Object& fresh = InstantiateObject(fly, i++, *holder->Parent());
        fresh.SetPosition(holder->Position());
        fresh.SetScale(holder->Scale());
        holder->Destroy();
        holder = &fresh;
    }
}

void LevelManager::Restart()
{
    for (const Ref<Object>& holder : _fliesList)
        holder->GetBelow<FlyBehaviour>()->Restart();
    for (const Ref<Object>& platform : _platformsList) {
        platform->Get<PlatformBehaviour>()->Halt();
        PutAway(*platform, *_parentPlatforms);
    }
    _placed = 0;
    _nextFly = FlyGap();
    PlacePlatform();
    Container().SlideIn();
}

int LevelManager::FlyGap() const { return Random::Whole(_minFlyFrequency, _maxFlyFrequency + 1); }

void LevelManager::UseContainer(int number)
{
    if (Animator* former = Container().Get<Animator>())
        former->SwitchOn(false);
    const int count = std::max(int(_containersCycle.size()), 1);
    _container = number % count;
    if (Animator* swing = Container().Get<Animator>()) {
        swing->SetSpeed(InTurn(_containerSpeed, number / count));
        swing->SwitchOn(true);
    }
}

Point3 LevelManager::OffsetInContainer()
{
    const std::string_view kind = Container().Owner().NameText();
    const float x = Random::Number(_minX, _maxX), y = Random::Number(_minY, _maxY);
    if (kind == "Container_static")
        return {x, y, 0};
    if (kind == "Container_horizontal")
        return {0, y, 0};
    if (kind == "Container_vertical")
        return {x, 0, 0};
    if (Animator* swing = Container().Get<Animator>(); swing && Random::Chance(0.5f))
        swing->SetBool("IsReverse", !swing->Bool("IsReverse"));
    return {};
}

void LevelManager::PlacePlatform()
{
    if (_placed % std::max(_containersPerLevel, 1) == 0)
        UseContainer(_placed / std::max(_containersPerLevel, 1));
    Container().Halt();
    Container().Owner().SetPosition({0, Field()._y + Field()._height + 2, 0});

    _offered = InTurn(_platformsList, _counterPlatforms++);
    _offered->Get<PlatformBehaviour>()->Halt();
    _offered->SetParent(&Container().Owner().Child(0), Keep::Local);
    _offered->SetPosition(OffsetInContainer());
    const float width = Random::Number(_minWidthSize, _maxWidthSize);
    _offered->SetScale({width, 1, 1});

    if (++_placed != _nextFly)
        return;
    Object& holder = *InTurn(_fliesList, _counterFlies++);
    holder.SetParent(_offered.Get(), Keep::Local);
    holder.SetPosition({0, -0.4f, 0});
    holder.SetScale({1 / width, 1, 1});
    _nextFly += FlyGap();
}

}
