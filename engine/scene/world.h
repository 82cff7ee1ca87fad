#pragma once
#include "event.h"
#include "frame.h"
#include "log.h"
#include "routine.h"
#include "time.h"

namespace engine {

// The inside of the engine's core. Components never include this.

struct CopyStep {
    uint32_t _offset;
    uint32_t _size;
    const Kind* _kind; // null: the bytes are copied as they are
};

struct TypeData {
    std::vector<Member> _members; // those of the base classes, too
    std::vector<CopyStep> _steps;
    std::vector<Type*> _family;      // the type itself and all that derive from it
    std::vector<Component*> _living; // all components of this type; null where one was destroyed
    uint32_t _holes = 0;
};

/// A running routine or a pending delay. The time when it is due is kept in a separate array.
struct Job : Living {
    enum class Sort : uint8_t { Routine, After, Every };
    Component* _owner = nullptr;
    Job* _previous = nullptr;
    Job* _next = nullptr;
    Steps* _leaf = nullptr;     // the innermost routine: the one that runs or waits now
    Steps* _finished = nullptr; // a routine that has ended and must be freed
    /// The inner routines that are awaited with `Tried` (tried.h), the innermost last. Each has a bool, which is set
    /// when the routine ends: true if there was no error.
    std::vector<std::pair<const Steps*, bool*>> _tried;
    const void* _test = nullptr;
    bool (*_callTest)(const void*) = nullptr;
    Action _action;
    /// The name of the operation (a function that is listed in DESCRIBE) that this job will call. Empty if the job does
    /// something else. Component::Stop() can cancel the job by this name.
    Name _operation;
    double _interval = 0;
    uint64_t _waitsSince = 0;
    uint32_t _place = 0;
    Sort _sort = Sort::Routine;
    bool _running = false;
    bool _ended = false;
    bool _again = false;  // an inner routine began or ended, so the job goes on in the same frame
    bool _warned = false; // a warning was logged that it loops without waiting
};

struct Jobs {
    static Job& Add(Component& owner, Job::Sort sort, double due);
    static Job& Wait(Steps& steps, double due);
    static void Resume(Job& job);
    static void Rest(Job& job, bool hasFailed);
    static void End(Job& job); // a job that is running ends at its next wait
    static void Release(Job& job);
    static void RunDue();
    static void RunPhysicsWaits();
    static void RunEndWaits();
    static void ReleaseUnstarted();
    static void EndRoutines(Component& owner);
    static void EndAll(Component& owner);
};

class World {
public:
    static void Frame(double seconds); // `seconds`: real time since the last frame
    static Object& Root();
    static void Log(std::string_view text) { LogError(text); }
    static inline uint32_t OrderVersion = 1; // changes when an object is added to the tree or moved within it
    static inline uint32_t ShownVersion = 0; // changes when something is shown, hidden or gets another layer or order
    static inline double SceneStart = 0;
    /// Components are numbered as they are made. NextSerial is the number for the next one. FirstOfScene is the number
    /// of the first one that was made for the present scene.
    static inline uint32_t NextSerial = 1, FirstOfScene = 0;
    static bool WasBeforeScene(const Component& component) { return component._serial < FirstOfScene; }

    static Type* FindType(std::string_view name); // `name`: "happy_stack.GameManager" or "happy_stack::GameManager"
    /// Returns the error text for a name that FindType() doesn't know, such as:
    /// there is no component "GameManager", only happy_stack.GameManager
    static std::string NoType(std::string_view name);
    static const TypeData& Data(const Type& type);
    static const std::vector<std::string>& TypeErrors();

    static Object& MakeObject(Name name, Object* parent);
    static Object& MakeTemplate(Name name, Object* parent);
    static bool FreeOne(Component& component);
    static void FreeTemplate(Object& object) { FreeTree(object); }
    static Component& Attach(Object& object, Type& type, Component* (*make)());
    static Object& CopyTree(const Object& original, Object* parent, bool asTemplate, const Place* place = nullptr);
    /// Gives `parent` copies of all child objects of `original`. This is how a scene is opened: the scene's objects are
    /// the child objects of `original`.
    static void CopyChildren(const Object& original, Object& parent);
    static void Collect(const Type& type, Hidden hidden, std::vector<Component*>& found);
    static void NumberTree();
    static void ScreenChanged();
    /// Decides whether the screen counts as wide, like a phone's. If it does, objects that are made from now on follow
    /// the "wide" keys in their data files.
    static void ChooseShape();
    static Place PlaceBelow(const Object& parent, const Matrix& world, Turn worldTurn, Point3 scale);
    static void TellAll(Hook hook);
    static void DestroyRoots(bool all = false); // if `all` is false, objects that survive scene changes stay
    static void DestroyScene(bool all = false); // like DestroyRoots(), but frees the memory at once

private:
    friend class Object;
    friend class Component;
    friend struct Jobs;
    static void SetUpTypes();
    static void SetUp(Type& type);
    static void MarkShown(Object& object);
    static void MarkHidden(Object& object);
    static void WasShown(Object* const* first, size_t count);
    static void WasHidden(Object& object);
    static void Enable(Component& component);
    static void Disable(Component& component);
    static void RunStarts();
    static void ForgetStarts(); // drops the pending OnStart calls of components that are gone
    static void RunHooks(Hook hook);
    static void MergeFrameHooks();
    static void CallHook(Component& component, Hook hook);
    static void MarkGone(Component& component);
    static void MarkGone(Object& object);
    static void EndJobs(Object& object);
    static void CallDestroyed(Object& object);
    static void CallDestroyed(Component& component);
    static bool InUse(const Object& object);
    static void DestroyDue();
    static void AddTagged(Object& object);
    static void RemoveTagged(Object& object);
    static void FreeTree(Object& object);
    static void FreeGone();
    static Object& CopyOne(const Object& original, Object* parent, bool asTemplate);
    static void PointIntoCopy();
    static void Number(Object& object, uint32_t& next);
    static void SortByOrder(size_t from);
    static void RunPhysics();
    static void ChangeScene();
};

struct FrameParts {
    static void Run(Phase phase);
};

/// Tells the log whose code is running: while an Acting exists, exceptions are logged with the name of its component.
/// Make an Acting before you run a component's hook, routine, listener or tween.
struct Acting {
    explicit Acting(const Component* component) : _before(NowActs(component)) {}
    ~Acting() { _component = _before; }
    static inline thread_local const Component* _component = nullptr; // null on helper threads
    const Component* _before;
};

/// Runs `call` as code of `owner`. If it throws an exception, that is logged, and the frame goes on.
template <class F>
void Guarded(const Component* owner, F&& call)
{
    const Acting acting(owner);
    try {
        call();
    } catch (...) {
        LogCaught();
    }
}

void CopyValue(const Kind& kind, void* to, const void* from, std::vector<LifeId*>& refs);
void CollectRefs(const EventBase& event, std::vector<LifeId*>& refs);
/// Returns the operation of this name, or null. If `type` is null, it searches the operations of Object.
const Member* FindOperation(const Type* type, std::string_view name);
std::string PathOf(const Object* object);
/// Returns true if an operation that takes the kind `wanted` also accepts the kind `value`, such as an int for a float.
bool Fits(const Kind& value, const Kind& wanted);
void CallOperation(Living& target, const Member& operation, Argument value);

}
