#include "engine/scene/needed.h"
#include "engine/scene/tried.h"
#include "engine/scene/world.h"
#include "games/adventure/adventure.h"
#include "games/adventure/fighting/enemy_support.h"
#include <algorithm>
#include <utility>

namespace adventure {

/// The components that games have given to an object: not its pictures, colliders and clips.
static std::vector<Ref<Component>> BehavioursOf(Object& object)
{
    std::vector<Ref<Component>> behaviours;
    for (int index = 0; Component* component = object.GetOf(Described::TypeOf<Component>(), index); ++index)
        if (std::string_view(component->GetType()._area).starts_with("games/"))
            behaviours.push_back(component);
    return behaviours;
}

static void SwitchBehaviours(Object& object, bool on)
{
    for (const Ref<Component>& behaviour : BehavioursOf(object))
        if (behaviour)
            behaviour->SwitchOn(on);
}

/// Calls the operation named `message` on the components that games have given to the object. The engine's components
/// are left out, because an Animator also has an operation called "Play".
static void TellBehaviours(Object& object, std::string_view message)
{
    for (const Ref<Component>& behaviour : BehavioursOf(object))
        if (const Member* operation = behaviour ? FindOperation(&behaviour->GetType(), message) : nullptr)
            CallOperation(*behaviour, *operation, {});
}

/// A trap: its targets are hidden or stand still until the hero enters.
class TriggerObstacles final : public TriggerEvent {
    void OnCreate() override { Spring(false); }
    void OnContactPlayer() override
    {
        if (!std::exchange(_isWorked, true))
            Spring(true);
    }

    void Spring(bool isSprung)
    {
        for (const Ref<Object>& target : _targets)
            if (target) {
                SwitchBehaviours(*target, isSprung);
                target->SetShown(isSprung || !_disableTargetOnStart);
            }
    }

    std::vector<Ref<Object>> _targets;
    bool _disableTargetOnStart = true, _isWorked = false;

    DESCRIBE(TriggerObstacles, TriggerEvent, _targets, _disableTargetOnStart)
};
COMPONENT(TriggerObstacles);

/// Shows hidden monsters, and lets bodies fall one after the other.
class MonsterTriggerHelper final : public TriggerEvent {
    void OnStart() override
    {
        for (const Ref<Body>& body : _rigidbodyObjs)
            if (body)
                body->SetKind(BodyKind::Moved);
        After(0.1f, [this] { ShowMonsters(_isWorked); });
    }

    void OnContactPlayer() override
    {
        if (!std::exchange(_isWorked, true))
            Start(Release());
    }

    void ShowMonsters(bool shown) const
    {
        for (const Ref<Object>& monster : _monsters)
            ShowIfThere(monster, shown);
    }

    Routine Release()
    {
        ShowMonsters(true);
        for (const Ref<Body>& body : _rigidbodyObjs)
            if (body) {
                body->SetKind(BodyKind::Dynamic);
                co_await Seconds(_delayActiveRigidbody);
            }
    }

    std::vector<Ref<Object>> _monsters;
    std::vector<Ref<Body>> _rigidbodyObjs;
    float _delayActiveRigidbody = 0.1f;
    bool _isWorked = false;

    DESCRIBE(MonsterTriggerHelper, TriggerEvent, _monsters, _rigidbodyObjs, _delayActiveRigidbody)
};
COMPONENT(MonsterTriggerHelper);

enum class SHOWENEMYTYPE { ShowAll, OneByOne };
DESCRIBE_ENUM(SHOWENEMYTYPE, ShowAll, OneByOne)
enum class GETKEYTYPE { KEY, NOKEY };
DESCRIBE_ENUM(GETKEYTYPE, KEY, NOKEY)

struct GroupMiniEnemy {
    std::vector<Ref<Object>> miniGroup;
    DESCRIBE_RECORD(GroupMiniEnemy, miniGroup)
};

/// An ambush. The camera shows the waiting enemies; then they wake, all at once or group by group. Beating them may
/// give the key.
class GroupEnemySystem final : public TriggerEvent, public IObstacle {
    using Enemies = std::vector<Ref<Object>>;

    void OnStart() override { Start(LieInWait()); }
    void OnContactPlayer() override { _hasHeroCome = true; }

    int Overcome() const override
    {
        return int(std::ranges::count_if(Everybody(), [](const Ref<Object>& enemy) { return !enemy; }));
    }

    Enemies Everybody() const
    {
        Enemies all;
        for (const GroupMiniEnemy& group : _enemyGroup)
            all.insert(all.end(), group.miniGroup.begin(), group.miniGroup.end());
        return all;
    }

    const GroupMiniEnemy* GroupInTurn(size_t turn) const
    {
        const size_t number = turn < _showOrderGroup.size() ? size_t(_showOrderGroup[turn]) : 0;
        return number >= 1 && number <= _enemyGroup.size() ? &_enemyGroup[number - 1] : nullptr;
    }

    Routine LieInWait()
    {
        co_await NextFrame(); // first the enemies set themselves up
        for (const Ref<Object>& enemy : Everybody())
            if (enemy) {
                SwitchBehaviours(*enemy, false);
                enemy->SetShown(_showEnemyType == SHOWENEMYTYPE::ShowAll);
            }
        if (const GroupMiniEnemy* first = GroupInTurn(0))
            for (const Ref<Object>& enemy : first->miniGroup)
                ShowIfThere(enemy, true);

        co_await Until([this] { return _hasHeroCome; });
        co_await Tried(Warn());
        if (_showEnemyType == SHOWENEMYTYPE::ShowAll)
            co_await Fight(Everybody());
        for (size_t turn = 0; _showEnemyType == SHOWENEMYTYPE::OneByOne && turn < _enemyGroup.size(); ++turn) {
            if (!GroupInTurn(turn)) {
                LogError("WRONG SET ORDER, MUST LOWER THAN OR EQUAL ENEMY GROUP NUMBER");
                co_return;
            }
            co_await Fight(Maybe(GroupInTurn(turn))->miniGroup);
        }
        KillTheLastEnemyEvent();
    }

    void HoldEverything(bool isHeld)
    {
        Hero().PausePlayer(isHeld);
        CameraFollow::Instance->isFollowing = !isHeld;
        GroupEnemySystemUI::Instance->ShowWarning(isHeld);
        ShowIfThere(_siren, isHeld);
    }

    Routine Warn()
    {
        PlaySound(_soundShowUp);
        HoldEverything(true);
        const Point3 start = CameraFollow::Instance->Owner().WorldPosition();
        Point3 look = _targetCameraLook->WorldPosition();
        look._z = start._z;
        co_await Tried(Pan(start, look));
        co_await Tried(Pan(look, start));
        HoldEverything(false);
    }

    Routine Pan(Point3 from, Point3 to)
    {
        for (float part = 0; part < 1; co_await NextFrame()) {
            part = std::min(part + _moveCameraSpeed * Time::Frame(), 1.0f);
            CameraFollow::Instance->Owner().SetWorldPosition(Lerp(from, to, Eased(part, 1)));
        }
    }

    Routine Fight(Enemies enemies)
    {
        for (const Ref<Object>& enemy : enemies) {
            if (!enemy)
                continue;
            enemy->Show();
            SwitchBehaviours(*enemy, true);
            co_await NextFrame();
            if (enemy && _sendMessage)
                TellBehaviours(*enemy, _trySendAMessage);
            if (enemy && _sendMessage)
                TellBehaviours(*enemy, "IPlay");
        }
        while (std::ranges::any_of(enemies, [](const Ref<Object>& enemy) { return enemy && enemy->IsShown(); }))
            co_await NextFrame();
    }

    void KillTheLastEnemyEvent()
    {
        PlaySound(_soundClean);
        if (_getKeyType == GETKEYTYPE::KEY) {
            GameManager::Instance->SetHasKey(true);
            PlaySound(_soundGetKey);
        }
        GroupEnemySystemUI::Instance->ShowClean();
    }

    SHOWENEMYTYPE _showEnemyType{};
    GETKEYTYPE _getKeyType{};
    std::vector<GroupMiniEnemy> _enemyGroup;
    std::vector<int> _showOrderGroup; // the first group is 1
    bool _sendMessage = false, _hasHeroCome = false;
    std::string _trySendAMessage = "Play";
    Clip _soundShowUp, _soundClean, _soundGetKey;
    Needed<Object> _targetCameraLook;
    Ref<Object> _siren;         // sounds while it is shown
    float _moveCameraSpeed = 5; // the whole way takes 1 / speed seconds

    DESCRIBE(GroupEnemySystem, TriggerEvent, _showEnemyType, _getKeyType, _enemyGroup, _showOrderGroup, _sendMessage,
             _trySendAMessage, _soundShowUp, _soundClean, _soundGetKey, _targetCameraLook, _siren, _moveCameraSpeed)
};
COMPONENT(GroupEnemySystem);

}
