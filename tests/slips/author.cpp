#include "author.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/event.h"
#include <algorithm>
#include <cstring>
#include <functional>

using namespace engine;

static Component* ComponentOf(const Object& object, int index)
{
    return object.GetOf(Described::TypeOf<Component>(), index);
}

bool Author::IsNext(const std::string& slip)
{
    const bool isInShare = std::hash<std::string>()(slip) % _of == _number - 1;
    if (!isInShare || !slip.ends_with(_only) || !_known.insert(slip).second)
        return false;
    _made = slip;
    return true;
}

// Each function whose name begins with Slip makes at most one slip, and tells whether it has made one.

std::string Author::SlipIn(Object& packed)
{
    for (Object* copy : _copies)
        World::FreeTemplate(*copy);
    _copies.clear();
    return SlipBelow(packed) ? _made : "";
}

/// Whether this value refers to something that isn't there any more.
static bool HasLost(const Kind& kind, void* value)
{
    if (kind._sort == Sort::Ref)
        return *static_cast<LifeId*>(value) != LifeId() && !Lives::Find(*static_cast<LifeId*>(value));
    if (kind._sort == Sort::Event)
        return static_cast<EventBase*>(value)->Body() && !static_cast<EventBase*>(value)->HasListener();
    if (kind._sort == Sort::Record)
        return std::ranges::any_of(kind._members(), [value](const Member& member) {
            return HasLost(*member._kind, static_cast<char*>(value) + member._offset);
        });
    if ((kind._sort != Sort::List && kind._sort != Sort::Optional) || kind._element->_plain)
        return false;
    const size_t count = kind._count(value);
    char* item = count ? static_cast<char*>(kind._resize(value, count)) : nullptr;
    for (size_t i = 0; i < count; ++i, item += kind._element->_size)
        if (HasLost(*kind._element, item))
            return true;
    return false;
}

static bool HasLost(const Object& object)
{
    for (int i = 0; Component* component = ComponentOf(object, i); ++i)
        for (const Member& member : World::Data(component->GetType())._members)
            if (member._kind && HasLost(*member._kind, reinterpret_cast<char*>(component) + member._offset))
                return true;
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (HasLost(object.Child(i)))
            return true;
    return false;
}

/// While the engine reads a file, it also reports references to things that the file doesn't contain. An Author leaves
/// things out only after the file was read, so HasLost() has to find such references.
bool Author::IsReported(const Object& packed) const
{
    const auto isWrong = [this](const Object* file) {
        return !MistakesIn(*file).empty() || (_made.ends_with(" left out") && HasLost(*file));
    };
    return isWrong(&packed) || std::any_of(_copies.begin(), _copies.end(), isWrong);
}

bool Author::SlipBelow(Object& object)
{
    for (int i = 0; Component* component = ComponentOf(object, i); ++i)
        if (SlipInMembers(*component))
            return true;
        else if (IsNext(std::string(component->GetType()._name) + " left out"))
            return World::FreeOne(*component);
    for (size_t i = 0; i < object.ChildCount(); ++i) {
        Object& child = object.Child(i);
        if (SlipBelow(child))
            return true;
        std::string name(child.NameText());
        std::erase_if(name, [](char c) { return c >= '0' && c <= '9'; });
        if (const auto user = object.GetAbove<Component>();
            user && IsNext(std::string(user->GetType()._name) + " without " + name)) {
            child._name = "Slip";
            return true;
        }
    }
    return false;
}

bool Author::SlipInMembers(Component& component)
{
    for (const Member& member : World::Data(component.GetType())._members) {
        _component = &component;
        if (member._kind && SlipIn(reinterpret_cast<char*>(&component) + member._offset, *member._kind,
                                   std::string(component.GetType()._name) + "." + member._name))
            return true;
    }
    return false;
}

bool Author::SlipIn(void* value, const Kind& kind, const std::string& name)
{
    switch (kind._sort) {
    case Sort::Int:
    case Sort::Float: return SlipInNumber(value, kind, name);
    case Sort::Ref: return SlipInReference(*static_cast<LifeId*>(value), kind, name);
    case Sort::Bool: return IsNext(name + " otherwise") && (*static_cast<bool*>(value) ^= true, true);
    case Sort::Event: return IsNext(name + " without calls") && (static_cast<EventBase*>(value)->CopyBound({}), true);
    case Sort::Text: {
        auto& text = *static_cast<std::string*>(value);
        return !text.empty() && IsNext(name + " empty") && (text.clear(), true);
    }
    case Sort::File: {
        std::string file;
        if (kind._toText)
            kind._toText(value, file);
        return (!file.empty() || !kind._toText) && IsNext(name + " to no file") && kind._fromText(value, "");
    }
    case Sort::Record:
        for (const Member& member : kind._members())
            if (SlipIn(static_cast<char*>(value) + member._offset, *member._kind, name + "." + member._name))
                return true;
        return false;
    case Sort::Optional:
    case Sort::List: {
        const size_t count = kind._count(value);
        if (count > 0 && IsNext(name + " empty"))
            return kind._resize(value, 0), true;
        if (count > 1 && IsNext(name + " one shorter"))
            return kind._resize(value, count - 1), true;
        return count > 0 && SlipIn(kind._resize(value, count), *kind._element, name + "[]");
    }
    default: return false;
    }
}

bool Author::SlipInNumber(void* value, const Kind& kind, const std::string& name)
{
    for (const int wrong : {0, -1, 99}) {
        const float number = float(wrong);
        const int64_t whole = wrong; // for a shorter integer, only the first bytes are used: they hold the same value
        const void* bytes = kind._sort == Sort::Float ? static_cast<const void*>(&number) : &whole;
        const bool fits = kind._sort == Sort::Float ? kind._size == sizeof number : wrong >= 0 || !kind._name.empty();
        if (fits && std::memcmp(value, bytes, kind._size) && IsNext(name + " " + std::to_string(wrong)))
            return std::memcpy(value, bytes, kind._size);
    }
    return false;
}

bool Author::SlipInReference(LifeId& to, const Kind& kind, const std::string& name)
{
    if (!Lives::Find(to))
        return false;
    if (IsNext(name + " to none"))
        return to = {}, true;
    if (kind._name == "Object" && IsNext(name + " to its own object"))
        return to = _component->Owner().Id(), true;
    return SlipInPacked(to, kind);
}

/// Makes the slip in a copy, because other objects use the packed object, too.
bool Author::SlipInPacked(LifeId& to, const Kind& kind)
{
    Living* target = Lives::Find(to);
    const bool isObject = kind._name == "Object";
    const Object& packed = isObject ? *static_cast<Object*>(target) : static_cast<Component*>(target)->Owner();
    const std::string name = PathOf(&packed) + " " + std::to_string(packed.Id()._place);
    const Object* own = &_component->Owner();
    while (own->Parent())
        own = own->Parent();
    if (packed.Parent() || &packed == own || !_exhausted.insert(name).second)
        return false;
    Object& copy = World::CopyTree(packed, nullptr, true);
    _copies.push_back(&copy);
    LifeId inCopy = copy.Id();
    for (int i = 0; const Component* component = isObject ? nullptr : ComponentOf(packed, i); ++i)
        if (component == target)
            inCopy = ComponentOf(copy, i)->Id();
    if (!SlipBelow(copy))
        return false;
    _exhausted.erase(name);
    to = inCopy;
    return true;
}
