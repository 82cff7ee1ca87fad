#include "engine/motion/looks.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/adventure/base/fades.h"
#include "games/adventure/base/global_value.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/controller_input.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/things/items.h"
#include "games/kit/chance.h"
#include <cmath>

namespace adventure {

/// A well. It takes the hero in when "down" is pressed on it, and lets him out elsewhere.
class PipeController final : public Component {
    void OnStart() override
    {
        ControllerInput::inputEvent.Add(this, [this](Point direction) {
            const Point away = PlaceOf(Hero()) - PlaceOf(*this);
            const bool canClimbIn = away._y > -0.1f - _height && away._y < 2;
            if (_use && IsShown() && direction._y == -1 && std::abs(away._x) < _reach && canClimbIn)
                Start(Carry());
        });
    }

    Routine Carry()
    {
        Hero().Owner().SetWorldPosition(Point{PlaceOf(*this)._x, std::max(PlaceOf(*this)._y, PlaceOf(Hero())._y)});
        PlaySound(_soundIn);
        ControllerInput::Instance->ShowController(false);
        GameManager::Instance->SetGameState(GameManager::GameState::Waiting);
        Hero().SetInThePipe(true, {0, -1});
        co_await Seconds(1);
        Hero().SetInThePipe(false, {});
        Hero().Owner().SetWorldPosition(_nextPoint->WorldPosition());
        PlaySound(_soundOut);
        co_await Seconds(0.5f);
        GameManager::Instance->SetGameState(GameManager::GameState::Playing);
        ControllerInput::Instance->ShowController(true);
    }

    bool _use = true;
    float _reach = 0.4f; // from its middle
    float _height = 0;   // how far below the well's rim the hero may stand and still climb in
    Needed<Object> _nextPoint;
    Clip _soundIn, _soundOut;

    DESCRIBE(PipeController, Component, _use, _reach, _height, _nextPoint, _soundIn, _soundOut)
};
COMPONENT(PipeController);

/// Two connected ends: the hero who enters one comes out of the other.
class Teleport final : public Component {
public:
    void TeleportPlayer(Point3 currentPos)
    {
        PlaySound(_sound);
        Hero().Teleport(OtherEnd(currentPos).Flat(), _teleportTimer);
    }
    void TeleportObj(Point3 currentPos, Object& obj)
    {
        PlaySound(_sound);
        _lastObj = _lastObj.Get() == &obj ? nullptr : &obj; // an object that has just arrived isn't sent back at once
        if (_lastObj)
            obj.SetWorldPosition(OtherEnd(currentPos));
    }

private:
    Point3 OtherEnd(Point3 end) const
    {
        return (end == _position1->WorldPosition() ? _position2 : _position1)->WorldPosition();
    }
    Needed<Object> _position1;
    Ref<Object> _position2, _lastObj;
    float _teleportTimer = 1.2f;
    Clip _sound;

    DESCRIBE(Teleport, Component, _position1, _position2, _teleportTimer, _sound)
};
COMPONENT(Teleport);

class TeleportPoint final : public TriggerEvent {
    void OnCreate() override { SetShown(_use); }
    void OnContactPlayer() override { _teleport->TeleportPlayer(Owner().WorldPosition()); }
    void TeleportObj(Ref<Object> obj) { _teleport->TeleportObj(Owner().WorldPosition(), *obj); }
    bool _use = true;
    Needed<Teleport> _teleport;

    DESCRIBE(TeleportPoint, TriggerEvent, _use, _teleport, TeleportObj)
};
COMPONENT(TeleportPoint);

class GameFinishFlag final : public TriggerEvent {
    void OnContactPlayer() override
    {
        GameManager::Instance->GameFinish();
        Animate(*this, "finish", true);
        PlaySound(_sound);
        Remove();
    }
    Clip _sound;

    DESCRIBE(GameFinishFlag, TriggerEvent, _sound)
};
COMPONENT(GameFinishFlag);

enum class DarkRoomType { ToTransparent, ToFill };
DESCRIBE_ENUM(DarkRoomType, ToTransparent, ToFill)

/// A cover that clears, or closes, while the hero is inside.
class DarkRoomTrigger final : public Component, public HearsTrigger {
    float Opacity(bool isInside) const { return isInside == (_kind == DarkRoomType::ToFill) ? 1 : 0; }
    void OnStart() override { Looks::SetOpacity(Owner(), Opacity(false)); }
    void HearTriggerEnter(const Contact& contact) override { Fade(contact, true); }
    void HearTriggerLeave(const Contact& contact) override { Fade(contact, false); }
    void Fade(const Contact& contact, bool isInside)
    {
        if (!IsHero(contact._object) || !IsShown())
            return;
        StopAll();
        Start(FadeCurves::Fade(&Owner(), 0.5f, Opacity(isInside)));
    }
    DarkRoomType _kind{};

    DESCRIBE(DarkRoomTrigger, Component, _kind)
};
COMPONENT(DarkRoomTrigger);

/// Shows a picture that explains something new. Its panel stops the time.
class Tutorial final : public Component {
public:
    static inline Ref<Tutorial> Instance;
    void Open(Picture image)
    {
        Hero().velocity._x = 0;
        PlaySound(_sound);
        ImageTut->SetPicture(image);
        Panel->Show();
    }
    void Close() { Panel->Hide(); }

private:
    void OnCreate() override { Instance = this; }
    Needed<Image> ImageTut;
    Needed<Object> Panel;
    Clip _sound;

    DESCRIBE(Tutorial, Component, ImageTut, Panel, _sound, Close)
};
COMPONENT(Tutorial);

class TutorialFlag final : public TriggerEvent {
    void OnContactPlayer() override
    {
        Tutorial::Instance->Open(_tutorialSprite);
        Get<Collider>()->SwitchOn(false);
    }
    Picture _tutorialSprite;

    DESCRIBE(TutorialFlag, TriggerEvent, _tutorialSprite)
};
COMPONENT(TutorialFlag);

/// A switch that the hero or a thing can stand on. While the switch is pressed, `_target` moves to `_localActive`. When
/// the switch changes, it also sends a message to `_targetObject`.
class PressureSwitchEvent final : public Component, public IStandOnEvent {
    void OnStart() override
    {
        _home = _target ? _target->Position().Flat() : Point{};
        PlaceTarget();
    }
    void OnFrame() override
    {
        _movePercent = Clamp(_movePercent + (_state ? _moveSpeedA : -_moveSpeedD) * Time::Frame(), 0, 1);
        if (_moveTarget)
            PlaceTarget();
        if (_state && _isHeroOnIt && !Hero().isGrounded())
            Switch(false);
    }
    void PlaceTarget()
    {
        if (_target)
            _target->SetPosition(_home + Lerp(_localDisactive, _localActive, _movePercent));
    }
    void StandOnEvent(Object& instigator) override
    {
        if (_state)
            return;
        _isHeroOnIt = IsHero(&instigator);
        Switch(true);
    }
    void Switch(bool on)
    {
        _state = on;
        Animate(*this, "state", on);
        if (_targetObject)
            _targetObject->Send(on ? _eventOnMessage : _eventOffMessage);
        else if (!_target)
            Log("NEED SET TARGET TO THIS: {}", Owner()._name);
        PlaySound(on ? _soundOn : _soundOff);
    }

    Ref<Object> _target, _targetObject;
    Point _localActive, _localDisactive{1, 1}, _home;
    float _moveSpeedA = 1, _moveSpeedD = 3, _movePercent = 0;
    std::string _eventOnMessage = "On", _eventOffMessage = "Off";
    Clip _soundOn, _soundOff;
    bool _moveTarget = false, _state = false, _isHeroOnIt = false;

    DESCRIBE(PressureSwitchEvent, Component, _target, _targetObject, _localActive, _localDisactive, _moveSpeedA,
             _moveSpeedD, _eventOnMessage, _eventOffMessage, _soundOn, _soundOff, _moveTarget)
};
COMPONENT(PressureSwitchEvent);

/// Of all the objects below it, shows only those near the hero.
class SetActiveObjInRange final : public Component, public IListener {
    void IGameOver() override { StopAll(); }
    void IPlay() override
    {
        Every(_checkingRate, 0, [this] {
            if (GameManager::IsPlaying())
                ShowThoseInRange(Owner());
        });
    }
    void ShowThoseInRange(Object& parent) const
    {
        for (size_t i = 0; i < parent.ChildCount(); ++i) {
            Object& child = parent.Child(i);
            child.SetShown(Distance(child.WorldPosition().Flat(), PlaceOf(Hero())) < _distanceActiveContainer);
            ShowThoseInRange(child);
        }
    }
    float _distanceActiveContainer = 20, _checkingRate = 0.3f;

    DESCRIBE(SetActiveObjInRange, Component, _distanceActiveContainer, _checkingRate)
};
COMPONENT(SetActiveObjInRange);

/// After each respawn, puts its object back as it was at the start.
class RespawnObjGuard final : public Component, public IListener {
    void OnStart() override
    {
        _cloneOwner = &Copy(Owner(), Owner().Parent());
        _cloneOwner->Hide();
    }
    void IOnRespawn() override
    {
        if (!_cloneOwner)
            return;
        _cloneOwner->Show();
        Destroy();
    }
    Ref<Object> _cloneOwner;

    DESCRIBE(RespawnObjGuard, Component)
};
COMPONENT(RespawnObjGuard);

enum class SetButton { None, Jump, Weapon };
DESCRIBE_ENUM(SetButton, None, Jump, Weapon)
enum class DetectZone { Circle, Box };
DESCRIBE_ENUM(DetectZone, Circle, Box)

/// Shows its advice while the hero is near. It may bring a button into play, and hand out pickups.
class InformationSign final : public Component {
    void OnStart() override { Start(Advise()); }

    bool IsHeroHere() const
    {
        const CastFilter hero{GameManager::Instance->playerLayer};
        return _detectZone == DetectZone::Circle ? !Physics::InCircle(PlaceOf(*this), _radius, hero).empty()
                                                 : !Physics::InBox(PlaceOf(*this), {1, _detectHigh}, 0, hero).empty();
    }

    void TurnButton(bool isOn) const
    {
        if (_activeButton == SetButton::Jump)
            ControllerInput::Instance->TurnJump(isOn);
        if (_activeButton == SetButton::Weapon)
            ControllerInput::Instance->TurnRange(isOn);
    }

    Routine Advise()
    {
        TurnButton(false);
        Looks::SetOpacity(*_inforContainer, 0);
        co_await Seconds(1);
        for (;;) {
            co_await Until([this] { return IsHeroHere(); });
            PlaySound(_sound);
            TurnButton(true);
            if (_item && !_handingOut)
                _handingOut = Every(_spawnDelay, 0, [this] { HandOut(); });
            co_await FadeCurves::Fade(_inforContainer, 0.2f, 1.0f);
            co_await Until([this] { return !IsHeroHere(); });
            co_await FadeCurves::Fade(_inforContainer, 0.2f, 0.0f);
        }
    }

    void HandOut()
    {
        if (_currentItemAvailable && _currentItemAvailable->IsShown())
            return;
        _currentItemAvailable = Spawn(_item, PlaceOf(*this) + _localOffset);
        _currentItemAvailable->Get<ItemType>()->Init(true, {0, 5});
    }

    SetButton _activeButton{};
    DetectZone _detectZone{};
    float _radius = 1, _detectHigh = 3, _spawnDelay = 2;
    Point _localOffset{0, 0.5f};
    Clip _sound;
    Needed<Object> _inforContainer;
    Ref<Object> _item, _currentItemAvailable;
    Ref<Job> _handingOut;

    DESCRIBE(InformationSign, Component, _activeButton, _detectZone, _radius, _detectHigh, _spawnDelay, _localOffset,
             _sound, _inforContainer, _item)
};
COMPONENT(InformationSign);

class AutoSpawn final : public Component {
    void OnStart() override
    {
        if (_autoSpawn)
            Start(Play());
    }
    Routine Play()
    {
        do {
            co_await Seconds(Random::Number(TimeMin, TimeMax));
            PlaySound(_spawnSound);
            Spawn(GameKit::OneOf(SpawnObjects), PlaceOf(*this));
        } while (++_counter < _maxItemsSpawned && GameManager::IsPlaying());
    }
    std::vector<Ref<Object>> SpawnObjects;
    int _maxItemsSpawned = 7, _counter = 0;
    bool _autoSpawn = false;
    float TimeMin = 1, TimeMax = 2;
    Clip _spawnSound;

    DESCRIBE(AutoSpawn, Component, SpawnObjects, _maxItemsSpawned, _autoSpawn, TimeMin, TimeMax, _spawnSound, Play)
};
COMPONENT(AutoSpawn);

}
