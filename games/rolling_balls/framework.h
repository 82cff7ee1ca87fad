#pragma once
#include "engine/draw/material.h"
#include "engine/storage/text_map.h"
#include "engine/ui/pointer.h"
#include "games/host/store/game_constants.h"
#include <any>
#include <map>
#include <typeindex>

// Tools for screens that this game doesn't have yet, such as a maze editor. So far, only tests use them.

namespace rolling_balls {

struct ISaveable {
    virtual std::string SaveId() const = 0;
    virtual std::string Save() const = 0; // returns a JSON object
};

/// Saves the records of all registered objects in one file, when the app is paused and when this component is switched
/// off.
class SaveManager final : public Singleton<SaveManager> {
public:
    void Register(Ref<ISaveable> saveable) { _saveables.push_back(saveable); }
    std::optional<std::string> LoadSave(std::string_view saveId) const;
    void Save();

private:
    void OnCreate() override;
    void OnPause() override { Save(); }
    void OnDisable() override { Save(); }

    std::vector<Ref<ISaveable>> _saveables;
    TextMap<std::string> _records;
    DESCRIBE(SaveManager, Singleton<SaveManager>, Save)
};

/// Base class of components that pass on events. Each event has a name, and its data must have the types that
/// GetEventDataTypes lists. Events that are sent before the component's first frame wait until then.
class EventManager : public Component {
public:
    using Data = std::vector<std::any>;
    using EventHandler = Function<void(const std::string&, const Data&)>;

    uint32_t RegisterEventHandler(const std::string& id, const Component* owner, EventHandler handler);
    void UnRegisterEventHandler(const std::string& id, uint32_t registration);
    void SendEvent(const std::string& id, Data data = {});

protected:
    using DataTypes = std::map<std::string, std::vector<std::type_index>>;
    virtual DataTypes GetEventDataTypes() const = 0;
    void OnStart() override;

private:
    bool Fits(const std::string& id, const Data& data) const;

    std::map<std::string, Event<const std::string&, const Data&>> _handlers;
    std::vector<std::pair<std::string, Data>> _earlyEvents;
    bool _hasStarted = false;
    DESCRIBE(EventManager, Component)
};

/// Runs a routine for code that isn't part of a component.
class CoroutineStarter final : public Component {
public:
    static void Run(Routine routine);

private:
    Routine RunAndGo(Routine routine);
    DESCRIBE(CoroutineStarter, Component)
};

/// A pool of objects for a layout. Idle objects keep their places in the layout, but are invisible and take no touches.
class OpacityPool {
public:
    OpacityPool(const Object& original, Object& parent) : _original(&original), _parent(&parent) {}
    Object& GetObject(); // returns the first idle object, or a new one
    void ReturnObjectToPool(Object& object);

private:
    Ref<Object> _original, _parent;
    std::vector<Ref<Object>> _objects;
};

/// One wall of a round maze, for an editor of mazes. It knows its place in the maze, and raises events when the mouse
/// is on it.
class WallPiece final : public Component, public HearsEnter, public HearsLeave {
public:
    enum class Type { Circle, Straight };

    void SetMaterial(Material* material);
    void HearEnter(const PointerEvent&) override;
    void HearLeave(const PointerEvent&) override;

    int LevelIndex = 0, SectionIndex = 0;
    Type PieceType = Type::Circle;
    bool IsRemoved = false;
    Event<WallPiece*> OnMouseEnterPiece, OnMouseOverPiece, OnMouseExitPiece;

private:
    void OnFrame() override;

    bool _isUnderPointer = false;

    DESCRIBE(WallPiece, Component, LevelIndex, SectionIndex, IsRemoved)
};

}
