#include "engine/scene/checks_itself.h"
#include "engine/scene/world.h"
#include <optional>

namespace engine {

/// `_text` in code is `text` in data.
static std::string NameInData(const Member& member) { return member._name + (member._name[0] == '_'); }

static bool IsNeeded(const Kind& kind) { return kind._sort == Sort::Ref && kind._element; }
/// Returns true for a NeededOrOwn, which may refer to the component's own object.
static bool MayBeOwn(const Kind& kind) { return kind._element->_element; }

/// Looks for a faulty Needed reference in a component's value. Returns where it is and what is wrong, such as
/// ", entry 2 is missing".
static std::optional<std::string> WayToMistake(const Kind& kind, const void* value, const Component& user)
{
    if (IsNeeded(kind)) {
        const Living* target = Lives::Find(*static_cast<const LifeId*>(value));
        if (!target)
            return " is missing";
        return target == &user.Owner() && !MayBeOwn(kind)
                   ? std::optional(" must be another object, not the component's own")
                   : std::nullopt;
    }
    if (kind._sort == Sort::Record)
        for (const Member& m : kind._members())
            if (const auto way = WayToMistake(*m._kind, static_cast<const char*>(value) + m._offset, user))
                return ", " + NameInData(m) + *way;
    if ((kind._sort != Sort::List && kind._sort != Sort::Optional) || kind._element->_plain)
        return std::nullopt;
    const size_t count = kind._count(value);
    if (!count)
        return kind._sort == Sort::List && IsNeeded(*kind._element) ? std::optional(" is missing") : std::nullopt;
    const char* item = static_cast<const char*>(kind._resize(const_cast<void*>(value), count));
    for (size_t i = 0; i < count; ++i, item += kind._element->_size)
        if (const auto way = WayToMistake(*kind._element, item, user))
            return ", entry " + std::to_string(i + 1) + *way;
    return std::nullopt;
}

static void FindMistakes(const Object& o, std::vector<std::string>& found)
{
    for (int i = 0; const Component* c = o.GetOf(Described::TypeOf<Component>(), i); ++i) {
        const std::string where = PathOf(&o) + ": " + std::string(c->GetType()._name);
        for (const Member& m : World::Data(c->GetType())._members)
            if (const auto way =
                    m._kind ? WayToMistake(*m._kind, reinterpret_cast<const char*>(c) + m._offset, *c) : std::nullopt)
                found.push_back(where + "." + NameInData(m) + *way);
        std::vector<std::string> mistakes;
        if (const auto* checked = dynamic_cast<const ChecksItself*>(c))
            checked->FindMistakes(mistakes);
        for (const std::string& mistake : mistakes)
            found.push_back(where + ": " + mistake);
    }
    for (size_t i = 0; i < o.ChildCount(); ++i)
        FindMistakes(o.Child(i), found);
}

std::vector<std::string> MistakesIn(const Object& packed)
{
    std::vector<std::string> found;
    FindMistakes(packed, found);
    return found;
}

}
