#pragma once
#include "engine/ui/groups.h"

namespace engine {

/// Internals of layout: which groups are laid out, and when.
struct Layouts {
    static void Ask(); // a group needs a new layout
    static void RunAll();
    static void Run(const std::vector<Ref<LayoutGroup>>& groups, const std::vector<Ref<FitContent>>& fits);

private:
    static bool Round(const std::vector<Ref<LayoutGroup>>& groups, const std::vector<Ref<FitContent>>& fits);
    static bool _asked;
};

/// The length that the object's group, text or picture needs.
float NaturalLength(const Object& object, Axis axis);

}
