#include "engine/scene/world.h"
#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <unordered_map>

namespace engine {

// ---- types of components ----

namespace {
constinit Type* firstMade = nullptr;
std::unordered_map<std::string, Type*> typesByName; // with "::" and with "."
std::vector<std::string> typeErrors;
}

TypeLink::TypeLink(Type& type, Component* (*make)(), uint32_t hooks, const char* area)
{
    type._area = area;
    type._make = make;
    type._hooks = hooks;
    type._nextMade = firstMade;
    firstMade = &type;
}

static void AddSteps(std::vector<CopyStep>& steps, Members members, uint32_t base)
{
    for (const Member& m : members) {
        if (!m._kind)
            continue;
        const uint32_t offset = base + m._offset;
        if (m._kind->_sort == Sort::Record)
            AddSteps(steps, m._kind->_members(), offset);
        else if (m._kind->_plain && !steps.empty() && !steps.back()._kind &&
                 steps.back()._offset + steps.back()._size == offset)
            steps.back()._size += m._kind->_size;
        else
            steps.push_back({offset, m._kind->_size, m._kind->_plain ? nullptr : m._kind});
    }
}

static void AddMembers(Type& type, std::vector<Member>& members)
{
    const size_t inherited = members.size();
    for (const Member& own : type._ownMembers()) {
        for (size_t i = 0; i < inherited; ++i)
            if (own._kind && members[i]._kind && !std::strcmp(own._name, members[i]._name))
                typeErrors.push_back(std::string(type._name) + ": a base class describes " + own._name + " too");
        members.push_back(own);
    }
}

void World::SetUp(Type& type)
{
    if (type._data)
        return;
    type._data = new TypeData;
    TypeData& data = *type._data;
    if (type._base) {
        SetUp(*type._base);
        data._members = type._base->_data->_members;
    }
    AddMembers(type, data._members);
    AddSteps(data._steps, {data._members.data(), data._members.data() + data._members.size()}, 0);
    for (Type* t = &type; t; t = t->_base)
        t->_data->_family.push_back(&type);

    std::string name(type._name);
    if (typesByName.contains(name))
        typeErrors.push_back("two components are called " + name);
    typesByName[name] = &type;
    constexpr std::string_view hidden = "(anonymous namespace)::"; // data files write the name without this
    if (const size_t at = name.find(hidden); at != name.npos)
        name.erase(at, hidden.size());
    for (size_t at; (at = name.find("::")) != std::string::npos;)
        name.replace(at, 2, ".");
    typesByName[name] = &type;
}

void World::SetUpTypes()
{
    for (Type* type = firstMade; type; type = type->_nextMade)
        SetUp(*type);
}

Type* World::FindType(std::string_view name)
{
    const auto found = typesByName.find(std::string(name));
    return found == typesByName.end() ? nullptr : found->second;
}
std::string World::NoType(std::string_view name)
{
    std::string text = "there is no component \"" + std::string(name) + "\"";
    for (const auto& [full, type] : typesByName)
        if (full.ends_with("." + std::string(name)))
            text += ", only " + full;
    return text;
}
const TypeData& World::Data(const Type& type) { return *type._data; }
const std::vector<std::string>& World::TypeErrors() { return typeErrors; }

const Member* FindOperation(const Type* type, std::string_view name)
{
    static const Member ofObjects[] = {Describe<Object>("Show", &Object::Show), Describe<Object>("Hide", &Object::Hide),
                                       Describe<Object>("SetShown", &Object::SetShown),
                                       Describe<Object>("Destroy", &Object::Destroy)};
    const Member* found = nullptr; // the last one counts: a class's own comes after its base's
    if (!type) {
        for (const Member& m : ofObjects)
            if (m._name == name)
                found = &m;
    } else
        for (const Member& m : World::Data(*type)._members)
            if (m._signature && m._name == name)
                found = &m;
    return found;
}

std::vector<Member> Joined(Members base, ptrdiff_t baseAt, Members own)
{
    std::vector<Member> all(base.begin(), base.end());
    for (Member& m : all)
        m._offset += baseAt;
    all.insert(all.end(), own.begin(), own.end());
    return all;
}

// ---- references to none ----

/// Returns the end of an error message, such as ": _speaker is none". It names all empty references of this type in the
/// component whose code is running, because that code has probably used one of them.
static std::string MembersWithout(std::string_view type)
{
    std::string names;
    if (const Component* c = Acting::_component)
        for (const Member& m : World::Data(c->GetType())._members)
            if (m._kind && m._kind->_sort == Sort::Ref && m._kind->_name == type &&
                !Lives::Find(*reinterpret_cast<const LifeId*>(reinterpret_cast<const char*>(c) + m._offset)))
                names += (names.empty() ? ": " : ", ") + std::string(m._name);
    return names.empty() ? names : names + " is none";
}

void ThrowNone(std::string_view signature)
{
    const size_t from = std::min(signature.find("T = "), signature.size() - 4) + 4;
    std::string_view type = signature.substr(from, signature.size() - from - 1);
    constexpr std::string_view own = "engine::";
    type.remove_prefix(type.starts_with(own) ? own.size() : 0);
    throw std::runtime_error("a reference to none was used, where a " + std::string(type) + " was expected" +
                             MembersWithout(type));
}

// ---- copying values ----

static void CopyItems(const Kind& kind, void* to, const void* from, std::vector<LifeId*>& refs)
{
    const size_t count = kind._count(from);
    char* first = static_cast<char*>(kind._resize(to, count));
    if (!count)
        return;
    const char* old = static_cast<char*>(kind._resize(const_cast<void*>(from), count));
    const Kind& element = *kind._element;
    if (element._plain)
        std::memcpy(first, old, count * element._size);
    else
        for (size_t i = 0; i < count; ++i)
            CopyValue(element, first + i * element._size, old + i * element._size, refs);
}

void CopyValue(const Kind& kind, void* to, const void* from, std::vector<LifeId*>& refs)
{
    switch (kind._sort) {
    case Sort::Text: *static_cast<std::string*>(to) = *static_cast<const std::string*>(from); break;
    case Sort::Ref:
        *static_cast<LifeId*>(to) = *static_cast<const LifeId*>(from);
        if (static_cast<LifeId*>(to)->_place)
            refs.push_back(static_cast<LifeId*>(to));
        break;
    case Sort::List:
    case Sort::Optional: CopyItems(kind, to, from, refs); break;
    case Sort::Record:
        for (const Member& m : kind._members())
            CopyValue(*m._kind, static_cast<char*>(to) + m._offset, static_cast<const char*>(from) + m._offset, refs);
        break;
    case Sort::Event:
        static_cast<EventBase*>(to)->CopyBound(*static_cast<const EventBase*>(from));
        CollectRefs(*static_cast<EventBase*>(to), refs);
        break;
    default:
        if (kind._copy)
            kind._copy(to, from);
        else
            std::memcpy(to, from, kind._size);
    }
}

}
