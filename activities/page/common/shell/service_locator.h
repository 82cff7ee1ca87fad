#pragma once
#include "engine/core.h"
#include <map>
#include <stdexcept>

/// Finds the one component of a class that serves a scene, and remembers it while it lives.
class ServiceLocator {
public:
    /// Throws std::logic_error if the scene has no such component and none may be made.
    template <class T>
    static T& GetService(bool createObjectIfNotFound)
    {
        Ref<Component>& known = servicecontainer[&Described::TypeOf<T>()];
        if (!known)
            known = &FindService<T>(createObjectIfNotFound);
        return static_cast<T&>(*known);
    }

private:
    template <class T>
    static T& FindService(bool createObjectIfNotFound)
    {
        for (T& showing : All<T>())
            return showing;
        if (!createObjectIfNotFound)
            throw std::logic_error("Can't find requested service, and create new one is set to False");
        return Make(Described::TypeOf<T>()._name, nullptr).template Add<T>();
    }

    static inline std::map<const Type*, Ref<Component>> servicecontainer;
};
