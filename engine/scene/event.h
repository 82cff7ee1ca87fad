#pragma once
#include "object.h"

namespace engine {

struct EventBody;

/// Base of all events, whatever values they pass.
class EventBase {
public:
    EventBase() = default;
    EventBase(EventBase&& other) noexcept : _body(other._body) { other._body = nullptr; }
    EventBase& operator=(EventBase&& other) noexcept
    {
        EventBody* old = _body;
        _body = other._body;
        other._body = old;
        return *this;
    }
    ~EventBase();

    void Remove(uint32_t subscription);
    void RemoveAll(); // removes all listeners, but not the calls bound in data files
    bool HasListener() const;

    void Bind(Ref<Living> target, const Member* operation, Argument constant);
    /// Copies the calls that data files have bound to `original`. The copied calls go to the same objects and
    /// components. When a whole popup is copied, the engine corrects this afterwards: the copy's Close button must
    /// close the copy, not the original popup.
    void CopyBound(const EventBase& original);
    EventBody* Body() const { return _body; }

protected:
    uint32_t AddClosure(Ref<Component> owner, Function<void()>&& closure);
    struct Raising { // while the event is raised, keeps its listeners from being freed or moved
        Raising(EventBody* body, Argument value);
        ~Raising();
        ClosureBase* Next();
        EventBody* _body;
        const Component* _raiser;
        ClosureBase* _held = nullptr;
        uint32_t _at = 0;
        uint32_t _end = 0;
    };
    EventBody* _body = nullptr;
};

/// Something that other code can listen to. Raise() first calls the functions that data files have bound to the event,
/// then the listeners in the order in which they were added.
template <class... A>
class Event : public EventBase {
public:
    using Listener = Function<void(A...)>;
    uint32_t Add(const Component* owner, Listener listener)
    {
        return AddClosure(owner, reinterpret_cast<Function<void()>&&>(listener));
    }
    void Raise(A... values)
    {
        if (!_body)
            return;
        Argument value;
        if constexpr (ValueKind() != nullptr)
            value = {ValueKind(), (&values, ...)};
        Raising raising(_body, value);
        while (ClosureBase* next = raising.Next())
            try {
                Listener::Call(next, values...);
            } catch (...) {
                LogCaught();
            }
    }
    /// Returns the type of the value that the event passes, so that calls bound in data files can use the value.
    /// Returns null unless the event passes exactly one value.
    static constexpr const Kind* ValueKind()
    {
        if constexpr (sizeof...(A) == 1 && (Describable<std::remove_cvref_t<A>> && ...))
            return (&KindOf<std::remove_cvref_t<A>>, ...);
        else
            return nullptr;
    }
};

template <class... A>
struct KindMaker<Event<A...>> {
    static constexpr Kind Make() { return {Sort::Event, false, sizeof(EventBase), {}, Event<A...>::ValueKind()}; }
};

}
