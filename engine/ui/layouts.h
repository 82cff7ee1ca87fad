#pragma once
#include "engine/ui/groups.h"

namespace engine {

/// The inside of layout: which groups run, and when.
struct Layouts {
    static void Ask(); // somebody wants to be laid out
    static void RunAll();
    static void Run(const std::vector<Ref<LayoutGroup>>& groups, const std::vector<Ref<FitContent>>& fits);

private:
    static bool Round(const std::vector<Ref<LayoutGroup>>& groups, const std::vector<Ref<FitContent>>& fits);
    static bool _asked;
};

/// What its group, text or picture would like to have.
float NaturalLength(const Object& object, Axis axis);

}
