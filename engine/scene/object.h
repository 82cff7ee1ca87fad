#pragma once
#include "function.h"
#include "space.h"

namespace engine {

class Object;
struct Job;
struct TypeData;

enum Hook : uint32_t {
    HookCreate = 1,
    HookEnable = 2,
    HookStart = 4,
    HookPhysicsStep = 8,
    HookFrame = 16,
    HookLateFrame = 32,
    HookDisable = 64,
    HookDestroy = 128,
    HookPause = 256,
    HookResume = 512,
    HookFocus = 1024,
    HookQuit = 2048,
    HookLowMemory = 4096,
    HookAnyFrame = HookPhysicsStep | HookFrame | HookLateFrame
};

/// What the engine knows about a component class. Each base class of components has a Type, too.
struct Type {
    std::string_view _name;
    Type* _base = nullptr;
    Members (*_ownMembers)() = nullptr;
    int _order = 0;                  // see Component::Order
    Component* (*_make)() = nullptr; // creates a component; null for an abstract class
    const char* _area = "";          // the folder with its code: "games/happy_stack"
    uint32_t _hooks = 0;
    TypeData* _data = nullptr; // created when the world is set up
    Type* _nextMade = nullptr;
};

/// Base of all components, which give an object its looks and behaviour. Each derived class has a DESCRIBE in its
/// header and, unless it is abstract, a COMPONENT in its source file. Both macros are explained below.
class Component : public Living {
public:
    virtual ~Component();

    Object& Owner() const { return *_owner; }
    const Type& GetType() const { return *_type; }
    bool IsOn() const { return _on; }
    void SwitchOn(bool on);

    // These functions act on the whole object, not only on this component.
    void Show();
    void Hide();
    void SetShown(bool shown);
    bool IsShown() const;
    void Destroy();
    Maybe<Object> Find(std::string_view path) const;
    template <class T>
    Maybe<T> Find(std::string_view path) const;
    template <class T>
    Maybe<T> Get() const;

    /// Starts a routine. It ends when the object is hidden or the component is destroyed.
    Ref<Job> Start(Routine routine);
    /// After() calls the action once, Every() again and again. They go on while the object is hidden, and end when the
    /// component is destroyed.
    Ref<Job> After(float seconds, Action action);
    Ref<Job> After(float seconds, Name operation); // calls an operation that is listed in DESCRIBE
    Ref<Job> Every(float seconds, Action action) { return Every(seconds, seconds, static_cast<Action&&>(action)); }
    /// `first` is the time until the first call. If it is 0, the first call is made in the next frame at the latest.
    Ref<Job> Every(float seconds, float first, Action action);
    static void Stop(Ref<Job> job);
    void Stop(Name operation); // cancels each After() that would call this operation
    bool IsWaitingFor(Name operation) const;
    void StopAll();

    void Remove(); // destroys only this component, not its object

    /// If several components have the same hook, the engine calls those with a lower Order first. To change it, declare
    /// an `Order` in your class.
    static constexpr int Order = 0;

protected:
    Component() = default;
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnPhysicsStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnPause() {} // the app is paused; app.h describes this hook and the next four
    virtual void OnResume() {}
    virtual void OnFocus([[maybe_unused]] bool focus) {}
    virtual void OnQuit() {}
    virtual void OnLowMemory() {}

private:
    friend class World;
    friend class Object;
    friend struct Jobs;
    friend struct Steps;
    friend struct Described;

    Object* _owner = nullptr;
    Type* _type = nullptr;
    Component* _next = nullptr; // the next component of the same object
    Job* _firstJob = nullptr;
    uint32_t _inside = 0;     // number of its unfinished routines; the component's memory is kept until they end
    uint32_t _serial = 0;     // components are numbered in the order in which they were made
    uint32_t _typePlace = 0;  // its index in the list of all components of its type
    uint32_t _framePlace = 0; // its index in the list of all components with a hook for each frame
    bool _on = true;
    bool _created : 1 = false;
    bool _enabled : 1 = false;
    bool _started : 1 = false;
    bool _startPending : 1 = false;
    bool _leaving : 1 = false; // being removed: it can't be switched on again
    bool _gone : 1 = false;

public:
    using DescribedSelf = Component;
    using DescribedBase = void;

private:
    static inline constinit Type _type_{};
    DESCRIBE_MEMBERS(Component, _on, SwitchOn, Show, Hide, SetShown, Destroy)
};

struct Place {
    Point3 _position;
    Turn _turn;
    Point3 _scale{1, 1, 1};
};

/// Where a UI object lies in its parent's rectangle. The anchors mark an area of the parent, and the object's position
/// and size are relative to this area.
struct RectPlace {
    /// The area's lower left and upper right corners. (0, 0) is the parent's lower left corner, and (1, 1) its upper
    /// right corner.
    Point _anchorMin, _anchorMax{1, 1};
    Point _pivot{0.5f, 0.5f};
    /// The offset from the area to the object. With the default pivot, it is measured from middle to middle. With the
    /// pivot (0, 0), it is measured from lower left corner to lower left corner.
    Point _at;
    Point _size; // how much larger the object is than the area between the anchors
};

/// Whether searches find hidden objects, too.
enum class Hidden { Not, Too };

/// What to keep when an object gets another parent, other anchors or another pivot. World: the object stays where it is
/// in the world. Local: the numbers that describe its place in the parent stay the same, so the object may move.
enum class Keep { World, Local };

class Object final : public Living {
public:
    std::string_view NameText() const { return _name.Text(); }
    Object* Parent() const { return _parent; }
    void SetParent(Object* parent, Keep keep); // null: makes it an outermost object
    size_t ChildCount() const { return _children.size(); }
    Object& Child(size_t index) const { return *_children.at(index); }
    int Index() const; // its place among the parent's child objects, which are drawn in this order
    void SetIndex(int index);
    void MoveFirst() { SetIndex(0); }
    void MoveLast() { SetIndex(int(~0u >> 1)); }

    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    void SetShown(bool shown);
    bool IsShown() const { return _shown; } // true if the object and all its parents are on
    bool IsOn() const { return _on; }       // the object's own flag, as Show() and Hide() set it
    void Destroy();
    void DestroyNow();                // calls OnDestroy at once, not at the end of the frame
    void DestroyAfter(float seconds); // counts game time, even while the object is hidden
    /// Keeps the object when the scene changes. This only works for outermost objects; for all others it does nothing.
    void SurviveScenes() { _survives = _survives || IsRoot(); }
    bool IsRoot() const { return _parent && !_parent->_parent && !_template; }

    /// Finds an object below this one by its path, such as "Row/Icon", even if it is hidden.
    Maybe<Object> Find(std::string_view path) const;
    template <class T>
    Maybe<T> Find(std::string_view path) const;
    /// Returns the object's component of type T. T can be the component's own class, a base class or an interface.
    template <class T>
    Maybe<T> Get() const;
    template <class T>
    Maybe<T> GetAbove() const; // searches this object, then its parent, and so on
    template <class T>
    Maybe<T> GetBelow(Hidden hidden = Hidden::Not) const; // searches this object, then all below it
    template <class T>
    std::vector<T*> GetAllBelow(Hidden hidden = Hidden::Not) const;
    template <class T>
    T& Add();
    template <class T>
    void Remove()
    {
        if (T* component = Get<T>())
            component->Remove();
    }
    Component* GetOf(const Type& type, int index = 0) const;
    Component& AddOf(Type& type, Component* (*make)());

    /// Calls the function `operation` of every component of this object that lists it in DESCRIBE, even if the
    /// component is switched off. Returns false if there is no such component.
    bool Send(std::string_view operation) { return SendValue(operation, {}); }
    template <class T>
    bool Send(std::string_view operation, const T& value)
    {
        if constexpr (std::is_convertible_v<const T&, std::string_view>) {
            const std::string_view text = value;
            return SendValue(operation, {&KindOf<std::string_view>, &text});
        } else
            return SendValue(operation, {&KindOf<T>, &value});
    }

    // ---- place, seen from the parent ----
    Point3 Position() const; // where the pivot is, seen from the parent's pivot
    void SetPosition(Point3 position);
    Turn Rotation() const { return _place._turn; }
    void SetRotation(Turn turn);
    Point3 Angles() const { return _place._turn.Angles(); }
    void SetAngles(Point3 degrees) { SetRotation(Turn::ByAngles(degrees)); }
    void SetAngle(float degrees) { SetAngles({0, 0, degrees}); }
    Point3 Scale() const { return _place._scale; }
    void SetScale(Point3 scale);
    void SetScale(float scale) { SetScale({scale, scale, scale}); }

    // ---- place in the world ----
    Point3 WorldPosition() const { return WorldMatrix()._at; }
    void SetWorldPosition(Point3 position);
    Turn WorldRotation() const;
    void SetWorldRotation(Turn turn);
    Point3 WorldScale() const; // inexact if a parent is stretched and this object is turned
    const Matrix& WorldMatrix() const
    {
        Settle();
        return _world;
    }
    Point3 ToWorld(Point3 point) const { return WorldMatrix() * point; }
    Point3 ToLocal(Point3 point) const;
    /// Returns a number that changes whenever the place, scale or size of the object or of a parent changes. Reading it
    /// costs next to nothing, so use it to find out whether the object has moved.
    uint32_t PlaceVersion() const
    {
        Settle();
        return _placeVersion;
    }
    static uint32_t PlacesVersion(); // changes when the PlaceVersion() of any object changes

    // ---- UI: the object's rectangle ----
    // A new object fills its parent's rectangle, if the parent has one. In data files, the key "rect" gives the object
    // another rectangle, and "place" gives it none. The anchors of outermost objects refer to the whole screen.
    //
    // The rectangle is always up to date, even right after a change.
    bool HasRect() const
    {
        Settle();
        return _isRect;
    }
    Point Size() const
    {
        Settle();
        return _isRect ? _size : Point{};
    }
    Rectangle LocalRect() const; // in the object's own coordinates, which start at its pivot
    void SetSize(Point size);
    Point Anchored() const { return _rect._at; } // see RectPlace::_at
    void SetAnchored(Point at);
    Point AnchorMin() const { return _rect._anchorMin; }
    Point AnchorMax() const { return _rect._anchorMax; }
    void SetAnchors(Point min, Point max, Keep keep = Keep::Local);
    Point Pivot() const { return _rect._pivot; }
    void SetPivot(Point pivot, Keep keep = Keep::Local);
    void SetRect(const RectPlace& rect);
    const RectPlace& Rect() const { return _rect; }

    // ---- drawing and time ----
    /// Objects with a higher order are in front of others. The order only counts for pictures in the world, canvases
    /// and cameras.
    int Order() const { return _order; }
    void SetOrder(int order);
    /// The object's number when all objects are counted in drawing order, parents before their child objects.
    uint32_t TreeOrder() const;
    /// Returns a number that changes whenever an object or component is added, removed, shown, hidden or switched on or
    /// off, or gets another parent or order.
    static uint32_t TreeVersion();
    /// If `real` is true, tweens, animations and particles of this object and all below it use real time, which goes on
    /// while game time stands still. Popups need this.
    void SetRealTime(bool real) { _realTime = real; }
    bool UsesRealTime() const { return _realTime || (_parent && _parent->UsesRealTime()); }

    Name Layer() const { return _layer; }
    void SetLayer(Name layer);
    uint32_t LayerBits() const { return _layerBits; } // the bit of its layer; 0 if it has none

    /// A function that the engine calls before an object is hidden or destroyed, while all objects still exist. The
    /// code for touches stores its own function here, which ends presses and drags of the object.
    static inline void (*Leaving)(Object&) = nullptr;

    Name Tag() const { return _tag; }
    void SetTag(Name tag);
    /// Returns the name of the object from which this one was copied. For a copy of a copy, this is the name of the
    /// first original.
    Name Origin() const { return _origin; }

    Name _name;

private:
    friend class World;
    friend class Component;
    friend class DataReader;
    friend struct Jobs;
    enum class Placed : uint8_t { Unsaid, Rect, Place }; // Unsaid: was given neither a rectangle nor a place
    Object() = default;
    ~Object() = default;
    bool SendValue(std::string_view operation, Argument value);
    template <class T>
    void Collect(Hidden hidden, bool onlyOne, std::vector<T*>& found) const;
    void Moved();
    void MarkMoved();
    void Settle() const
    {
        if (_moved) [[unlikely]]
            const_cast<Object*>(this)->FindPlace();
    }
    void FindPlace();
    Rectangle ChildFrame() const; // the area to which the anchors of child objects refer

    // Drawing reads _world and the next few members for each picture in each frame. Keep them together: this makes
    // drawing faster.
    Matrix _world;
    uint32_t _placeVersion = 0;
    Placed _placed = Placed::Unsaid;
    bool _isRect : 1 = false;
    /// Whether the object has moved since _world was calculated. If so, this is also true for all objects below it.
    bool _moved : 1 = true;
    bool _realTime : 1 = false;
    bool _survives : 1 = false;
    bool _on : 1 = true;     // as Show() and Hide() have set it
    bool _shown : 1 = false; // this object and all its parents are on
    /// True if the object is part of a packed object, which is copied but never shown. The name has nothing to do with
    /// exercise templates.
    bool _template : 1 = false;
    bool _destroying : 1 = false;
    bool _gone : 1 = false;
    Place _place;
    Object* _parent = nullptr;
    std::vector<Object*> _children;
    RectPlace _rect;
    Point _size; // of its rectangle, if it has one
    Component* _first = nullptr;
    Component* _last = nullptr;
    uint32_t _treeOrder = 0;
    int _order = 0;
    uint32_t _layerBits = 0;
    Name _layer, _tag, _origin;
};

Object& Make(Name name, Object* parent);

/// Copies an object with its components and all objects below it. The copy gets the same Place as the original and, in
/// the UI, the same RectPlace. Both are relative to the parent, so below another parent, the copy may appear elsewhere.
/// The copy has its place before OnCreate of its components is called.
Object& Copy(const Object& original, Object* parent);
/// With Keep::World, the copy appears where the original is in the world, whatever its new parent.
Object& Copy(const Object& original, Object* parent, Keep keep);
/// Puts the copy at another place. `position` and `turn` are seen from the new parent.
Object& CopyTo(const Object& original, Object* parent, Point3 position, Turn turn = {});

// These functions search all objects that are shown, parents before their child objects.
Maybe<Object> FindObject(std::string_view path);
Maybe<Object> FindTagged(Name tag);
std::vector<Object*> AllTagged(Name tag);

/// Gives access to what the macro DESCRIBE (below) has put into a component class. If a DESCRIBE is wrong, the
/// static_asserts here say what to change.
struct Described {
    template <class T>
    static constexpr bool Has = std::is_same_v<typename T::DescribedSelf, T>;

    template <class T>
    static Type& TypeOf()
    {
        static_assert(Has<T>, "This class has no DESCRIBE of its own");
        return T::_type_;
    }

    template <class T>
    static Type& Fill()
    {
        Type& type = T::_type_;
        using Base = typename T::DescribedBase;
        if constexpr (!std::is_void_v<Base> && Has<T>) {
            constexpr bool isNearest = std::is_same_v<NearestDescribed<T>, Base>;
            static_assert(isNearest, "DESCRIBE must name the nearest base class that has a DESCRIBE of its own");
            if constexpr (isNearest)
                type._base = &Fill<Base>();
        }
        type._name = NameOf<T>();
        type._ownMembers = &T::template DescribeAs<T>;
        type._order = T::Order;
        return type;
    }

    template <class T>
    static Component* New()
    {
        static_assert(std::is_base_of_v<Component, T>, "COMPONENT is for classes that derive from Component");
        static_assert(!std::is_abstract_v<T>, "This class is abstract, a base only: COMPONENT is for concrete classes");
        return new T;
    }
};

template <class T>
struct HookOf {
    static_assert(!std::is_same_v<T, T>, "Hooks such as OnFrame take nothing and return nothing");
};
template <class C>
struct HookOf<void (C::*)()> {
    static constexpr bool Overridden = !std::is_same_v<C, Component>;
};
template <class C>
struct HookOf<void (C::*)(bool)> : HookOf<void (C::*)()> {}; // for OnFocus, the only hook with a parameter
template <auto... hooks>
constexpr uint32_t HookBits()
{
    uint32_t bits = 0, bit = 1;
    ((bits |= HookOf<decltype(hooks)>::Overridden ? bit : 0, bit <<= 1), ...);
    return bits;
}

struct TypeLink {
    TypeLink(Type& type, Component* (*make)(), uint32_t hooks, const char* area);
};

/// Put this at the end of every component class: DESCRIBE(GreetingCard, ScreenBase, _message, Close). First comes the
/// class itself, then its nearest base class that has a DESCRIBE. After these, list the members that data files may
/// set, and the functions that data files may call. The class also needs a COMPONENT (below), unless it is abstract or
/// a C++ template.
#define DESCRIBE(Self, Base, ...)                                                                                      \
public:                                                                                                                \
    using DescribedSelf = Self;                                                                                        \
    using DescribedBase = Base;                                                                                        \
                                                                                                                       \
private:                                                                                                               \
    friend struct ::engine::Described;                                                                                 \
    friend class ::engine::Object;                                                                                     \
    static inline constinit ::engine::Type _type_{};                                                                   \
    static ::engine::Component* ThisClassNeedsACOMPONENTInItsSourceFile();                                             \
    DESCRIBE_MEMBERS(Self, __VA_ARGS__)

/// Put this into the source file of every component class that isn't abstract, in the namespace of the class.
#define COMPONENT(Self) D_COMPONENT(Self, __COUNTER__)
#define D_COMPONENT(Self, n) D_COMPONENT2(Self, n)
// The template below finds out which hooks the class overrides. Some of them are private, but C++ doesn't check access
// in the arguments of an explicit instantiation.
#define D_COMPONENT2(Self, n)                                                                                          \
    static_assert(::engine::Described::Has<Self>, "This class has no DESCRIBE of its own");                            \
    ::engine::Component* Self::ThisClassNeedsACOMPONENTInItsSourceFile() { return ::engine::Described::New<Self>(); }  \
    namespace {                                                                                                        \
    template <auto... hooks>                                                                                           \
    struct ComponentLink##n {                                                                                          \
        static const ::engine::TypeLink _link;                                                                         \
    };                                                                                                                 \
    template <auto... hooks>                                                                                           \
    const ::engine::TypeLink ComponentLink##n<hooks...>::_link{                                                        \
        ::engine::Described::Fill<Self>(), &::engine::Described::New<Self>, ::engine::HookBits<hooks...>(), AREA};     \
    template struct ComponentLink##n<&Self::OnCreate, &Self::OnEnable, &Self::OnStart, &Self::OnPhysicsStep,           \
                                     &Self::OnFrame, &Self::OnLateFrame, &Self::OnDisable, &Self::OnDestroy,           \
                                     &Self::OnPause, &Self::OnResume, &Self::OnFocus, &Self::OnQuit,                   \
                                     &Self::OnLowMemory>;                                                              \
    }                                                                                                                  \
    static_assert(true)

// ---- finding ----

template <class T>
Maybe<T> Object::Get() const
{
    if constexpr (std::is_base_of_v<Component, T>)
        return Maybe(static_cast<T*>(GetOf(Described::TypeOf<T>())));
    else { // an interface
        for (Component* c = _first; c; c = c->_next)
            if (T* found = c->_gone ? nullptr : dynamic_cast<T*>(c))
                return Maybe(found);
        return nullptr;
    }
}
template <class T>
Maybe<T> Object::GetAbove() const
{
    for (const Object* o = this; o; o = o->_parent)
        if (const Maybe<T> found = o->Get<T>())
            return found;
    return nullptr;
}
template <class T>
void Object::Collect(Hidden hidden, bool onlyOne, std::vector<T*>& found) const
{
    if (!_on && hidden == Hidden::Not)
        return;
    if (T* own = Get<T>())
        found.push_back(own);
    for (const Object* child : _children) {
        if (onlyOne && !found.empty())
            return;
        child->Collect(hidden, onlyOne, found);
    }
}
template <class T>
Maybe<T> Object::GetBelow(Hidden hidden) const
{
    std::vector<T*> found;
    Collect(hidden, true, found);
    return Maybe(found.empty() ? nullptr : found.front());
}
template <class T>
std::vector<T*> Object::GetAllBelow(Hidden hidden) const
{
    std::vector<T*> found;
    Collect(hidden, false, found);
    return found;
}
template <class T>
T& Object::Add()
{
    static_assert(!std::is_abstract_v<T>, "This class is abstract, a base only");
    return static_cast<T&>(AddOf(Described::TypeOf<T>(), &T::ThisClassNeedsACOMPONENTInItsSourceFile));
}
template <class T>
Maybe<T> Object::Find(std::string_view path) const
{
    const Object* found = Find(path);
    return found ? found->Get<T>() : nullptr;
}
template <class T>
Maybe<T> Component::Find(std::string_view path) const
{
    return _owner->Find<T>(path);
}
template <class T>
Maybe<T> Component::Get() const
{
    return _owner->Get<T>();
}

/// Tells the engine that code of `component` runs from now on. The engine then logs and counts errors as those of this
/// component. Returns the component whose code ran before, or null. When the code of `component` has ended, call
/// NowActs() again with the returned component.
const Component* NowActs(const Component* component) noexcept;

/// A callback that does nothing once its owner is destroyed. While() makes one. Use it for long tasks, which may
/// outlive the screen that started them: `Load(address, While(this, [this] { … }))`
template <class F>
struct WhileAlive {
    Ref<Component> _owner;
    F _call;
    template <class... A>
    void operator()(A&&... values)
        requires requires(F call) { call(static_cast<A&&>(values)...); }
    {
        const Component* owner = _owner.Get();
        if (!owner)
            return;
        const Component* before = NowActs(owner);
        _call(static_cast<A&&>(values)...);
        // If _call throws an exception, this line is skipped on purpose. The engine then logs the exception as an error
        // of the owner, and goes back to the former component by itself.
        NowActs(before);
    }
};
template <class F>
WhileAlive<F> While(const Component* owner, F call)
{
    return {owner, static_cast<F&&>(call)};
}

template <class T>
T* InterfaceOf(Living* living)
{
    return living ? dynamic_cast<T*>(static_cast<Component*>(living)) : nullptr;
}
template <class T>
LifeId IdOfInterface(const T* target)
{
    return dynamic_cast<const Component*>(target)->Id();
}

/// Finds the components for the class All<T> below.
class FoundComponents {
public:
    FoundComponents(const Type& type, Hidden hidden);
    std::vector<Component*> _found;
};
/// All shown components of a type and of its derived classes, parents' components first:
/// `for (Card& card : All<Card>())`
/// The loop skips components that have been destroyed since it began.
template <class T>
class All {
public:
    explicit All(Hidden hidden = Hidden::Not) : _found(Described::TypeOf<T>(), hidden) {}
    struct Iterator {
        Component* const* _at;
        Component* const* _end;
        T& operator*() const { return static_cast<T&>(**_at); }
        bool operator!=(const Iterator& other) const { return _at != other._at; }
        void operator++() { ++_at, Skip(); }
        void Skip()
        {
            while (_at != _end && !Lives::Find((*_at)->Id()))
                ++_at;
        }
    };
    Iterator begin() const
    {
        Component* const* first = _found._found.data();
        Iterator iterator{first, first + _found._found.size()};
        iterator.Skip();
        return iterator;
    }
    Iterator end() const
    {
        Component* const* last = _found._found.data() + _found._found.size();
        return {last, last};
    }
    size_t Count() const { return _found._found.size(); }

private:
    FoundComponents _found;
};

}
