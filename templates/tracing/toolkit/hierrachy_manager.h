#pragma once
#include "engine/core.h"

namespace tracing {

/// Finds objects. Returns null, or an empty list, if there is none.
struct HierrachyManager {
    static Object* getDirectChild(const Object* parent, std::string_view name)
    {
        for (size_t i = 0; parent && i < parent->ChildCount(); ++i)
            if (parent->Child(i).NameText() == name)
                return &parent->Child(i);
        return nullptr;
    }
    static Object* getAParent(const Object* child, std::string_view name)
    {
        Object* above = child ? child->Parent() : nullptr;
        return !above || above->NameText() == name ? above : getAParent(above, name);
    }

    // These search all visible objects.
    static Object* FindActiveByName(std::string_view name) { return FindObject(name); }
    static Object* FindActiveByTag(Name tag) { return FindTagged(tag); }
    static std::vector<Object*> FindAllActiveByTag(Name tag) { return AllTagged(tag); }
};

}
