#pragma once
#include "engine/core.h"
#include <map>
#include <stdexcept>

/// Finds the scene's only component of a class. Remembers the component as long as it exists.
class ServiceLocator {
public:
    /// Returns the scene's component of class T. If there is none, makes one, or throws std::logic_error if
    /// `createObjectIfNotFound` is false.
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
