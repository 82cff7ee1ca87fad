#include "engine/scene/world.h"
#include <cmath>
#include <cstring>
#include <utility>

namespace engine {

/// A call that a data file has bound to an event, such as "Panel:SetShown(true)".
struct Bound {
    Ref<Living> _target;
    const Member* _operation;
    /// The type of the value in brackets. Null if the call has no brackets: then the event's own value is passed.
    const Kind* _kind;
    alignas(8) char _plain[16];
    std::string _text;
};
struct Heard {
    Ref<Component> _owner;
    bool _owned;
    uint32_t _id;
    ClosureBase* _closure; // null if removed while the event was raised

    bool Lives() const { return _closure && (!_owned || _owner); }
};
struct EventBody {
    uint32_t _uses = 1;
    uint32_t _raising = 0;
    uint32_t _lastId = 0;
    bool _holes = false;
    std::vector<Bound> _bound;
    std::vector<Heard> _heard;
};

static void Drop(ClosureBase* closure)
{
    if (closure && --closure->_uses == 0)
        closure->_free(closure);
}
static void Drop(EventBody* body)
{
    if (!body || --body->_uses)
        return;
    for (Heard& h : body->_heard)
        Drop(h._closure);
    delete body;
}
EventBase::~EventBase() { Drop(_body); }

// ---- listeners ----

uint32_t EventBase::AddClosure(Ref<Component> owner, Function<void()>&& closure)
{
    if (!_body)
        _body = new EventBody;
    ClosureBase* taken = *reinterpret_cast<ClosureBase**>(&closure);
    *reinterpret_cast<ClosureBase**>(&closure) = nullptr;
    _body->_heard.push_back({owner, owner.Id()._place != 0, ++_body->_lastId, taken});
    return _body->_lastId;
}

static void Sweep(EventBody& body)
{
    if (body._raising == 0 && body._holes) {
        std::erase_if(body._heard, [](const Heard& h) { return !h._closure; });
        body._holes = false;
    }
}
static void RemoveOne(EventBody& body, Heard& h)
{
    ClosureBase* closure = h._closure;
    h._closure = nullptr;
    body._holes = true;
    Drop(closure); // comes last: destructors of the lambda's captures may use this event
}
void EventBase::Remove(uint32_t subscription)
{
    if (!_body)
        return;
    for (size_t i = 0; i < _body->_heard.size(); ++i)
        if (_body->_heard[i]._id == subscription && _body->_heard[i]._closure)
            RemoveOne(*_body, _body->_heard[i]);
    Sweep(*_body);
}
void EventBase::RemoveAll()
{
    if (!_body)
        return;
    for (size_t i = 0; i < _body->_heard.size(); ++i)
        if (_body->_heard[i]._closure)
            RemoveOne(*_body, _body->_heard[i]);
    Sweep(*_body);
}
bool EventBase::HasListener() const
{
    if (!_body)
        return false;
    for (const Heard& h : _body->_heard)
        if (h.Lives())
            return true;
    for (const Bound& b : _body->_bound)
        if (b._target)
            return true;
    return false;
}

// ---- calls bound in data files ----

void EventBase::Bind(Ref<Living> target, const Member* operation, Argument constant)
{
    if (!_body)
        _body = new EventBody;
    Bound bound{target, operation, constant._kind, {}, {}};
    if (constant._kind && constant._kind->_sort == Sort::Text)
        bound._text = *static_cast<const std::string*>(constant._data);
    else if (constant._kind)
        std::memcpy(bound._plain, constant._data, constant._kind->_size);
    _body->_bound.push_back(std::move(bound));
}
void CollectRefs(const EventBase& event, std::vector<LifeId*>& refs)
{
    if (event.Body())
        for (Bound& b : event.Body()->_bound) {
            refs.push_back(reinterpret_cast<LifeId*>(&b._target));
            if (b._kind && b._kind->_sort == Sort::Ref)
                refs.push_back(reinterpret_cast<LifeId*>(b._plain));
        }
}
void EventBase::CopyBound(const EventBase& original)
{
    if (!original._body || original._body->_bound.empty())
        return;
    if (!_body)
        _body = new EventBody;
    _body->_bound = original._body->_bound;
}

static bool IsNumber(const Kind& kind)
{
    return kind._sort == Sort::Bool || kind._sort == Sort::Int || kind._sort == Sort::Float;
}
static bool IsText(const Kind& kind) { return kind._sort == Sort::Text || kind._sort == Sort::TextView; }

bool Fits(const Kind& value, const Kind& wanted)
{
    if (&value == &wanted || (IsNumber(value) && IsNumber(wanted)) || (IsText(value) && IsText(wanted)))
        return true;
    if (value._sort != Sort::Ref || wanted._sort != Sort::Ref)
        return false;
    for (const Type* type = World::FindType(value._name); type; type = type->_base)
        if (type->_name == wanted._name)
            return true;
    return false;
}

template <class T>
static double Read(const void* from)
{
    return double(*static_cast<const T*>(from));
}
static double Number(Argument from)
{
    const Kind& kind = *from._kind;
    if (kind._sort == Sort::Float)
        return kind._size == 4 ? Read<float>(from._data) : Read<double>(from._data);
    int64_t n = 0; // little endian
    std::memcpy(&n, from._data, kind._size);
    if (!kind._name.empty() && kind._size < 8) // only signed types have a name here
        n = n << (64 - 8 * kind._size) >> (64 - 8 * kind._size);
    return double(n);
}
/// Writes a number as a value of the given kind. If that is a whole number, the fraction is cut off, and a number out
/// of range becomes the largest or smallest possible value.
static void Write(double n, const Kind& kind, void* to)
{
    if (kind._sort == Sort::Float && kind._size == 4)
        *static_cast<float*>(to) = float(n);
    else if (kind._sort == Sort::Float)
        *static_cast<double*>(to) = n;
    else if (kind._sort == Sort::Bool)
        *static_cast<bool*>(to) = n != 0;
    else {
        const bool isSigned = !kind._name.empty();
        const double limit = std::ldexp(1.0, 8 * kind._size - isSigned);
        const double least = isSigned ? -limit : 0;
        const int64_t most =
            isSigned ? int64_t(~0ull >> (65 - 8 * kind._size)) : int64_t(~0ull >> (64 - 8 * kind._size));
        const int64_t whole = std::isnan(n) ? 0 : n >= limit ? most : n <= least ? int64_t(least) : int64_t(n);
        std::memcpy(to, &whole, kind._size);
    }
}

/// Converts numbers and texts to what the operation takes.
void CallOperation(Living& target, const Member& operation, Argument value)
{
    const Signature& signature = *operation._signature;
    const Kind* wanted = signature._argument;
    if (!wanted)
        return signature._call(&target, operation._operation, nullptr);
    if (!value._kind || !Fits(*value._kind, *wanted))
        return LogError("{} was called with a value that it can't take", operation._name);
    double number = 0;
    std::string text;
    std::string_view view;
    if (value._kind != wanted && IsNumber(*wanted)) {
        Write(Number(value), *wanted, &number);
        value._data = &number;
    } else if (value._kind != wanted && IsText(*wanted)) {
        view = value._kind->_sort == Sort::Text ? *static_cast<const std::string*>(value._data)
                                                : *static_cast<const std::string_view*>(value._data);
        value._data = &view;
        if (wanted->_sort == Sort::Text) {
            text = view;
            value._data = &text;
        }
    }
    signature._call(&target, operation._operation, value._data);
}

namespace {
/// Stops calls that go round in a circle, such as a button whose click event clicks the same button. Once the calls are
/// nested too deeply, no further bound call is made until the outermost one has returned. Otherwise each level could go
/// on with its next call, and start the circle again.
class Nested {
public:
    Nested() { ++_depth; }
    ~Nested() { _isCut = --_depth > 0 && _isCut; }
    bool MayCall(const Member& operation) const
    {
        constexpr int Deepest = 32;
        if (_depth > Deepest && !std::exchange(_isCut, true))
            LogError("{} calls itself without end", operation._name);
        return !_isCut;
    }

private:
    static inline int _depth = 0;
    static inline bool _isCut = false;
};
}

static void CallBound(const Bound& b, Argument value)
{
    const Nested nested;
    if (!nested.MayCall(*b._operation))
        return;
    Living* target = b._target.Get();
    if (b._kind)
        value = {b._kind, b._kind->_sort == Sort::Text ? static_cast<const void*>(&b._text) : b._plain};
    if (target)
        CallOperation(*target, *b._operation, value);
}

bool Object::SendValue(std::string_view operation, Argument value)
{
    bool heard = false;
    std::vector<Ref<Component>> all; // one may remove another
    for (Component* c = _first; c; c = c->_next)
        if (!c->_gone)
            all.push_back(c);
    for (const Ref<Component> component : all)
        if (Component* c = component.Get())
            if (const Member* found = FindOperation(&c->GetType(), operation)) {
                heard = true;
                Guarded(c, [&] { CallOperation(*c, *found, value); });
            }
    return heard;
}

// ---- raising ----

EventBase::Raising::Raising(EventBody* body, Argument value)
    : _body(body), _raiser(Acting::_component), _end(body->_heard.size())
{
    ++body->_uses;
    ++body->_raising;
    for (size_t i = 0, count = body->_bound.size(); i < count; ++i)
        Guarded(_raiser, [&] { CallBound(body->_bound[i], value); });
}
ClosureBase* EventBase::Raising::Next()
{
    Drop(_held);
    _held = nullptr;
    while (_at < _end) {
        const Heard& h = _body->_heard[_at++];
        if (h.Lives()) {
            NowActs(h._owned ? h._owner.Get() : _raiser);
            ++h._closure->_uses;
            return _held = h._closure;
        }
    }
    return nullptr;
}
EventBase::Raising::~Raising()
{
    NowActs(_raiser);
    Drop(_held);
    --_body->_raising;
    for (size_t i = 0; i < _body->_heard.size(); ++i) // removes listeners whose owner is gone
        if (_body->_heard[i]._closure && !_body->_heard[i].Lives())
            RemoveOne(*_body, _body->_heard[i]);
    Sweep(*_body);
    Drop(_body);
}

}
