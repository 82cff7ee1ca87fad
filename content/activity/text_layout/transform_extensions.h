#pragma once
#include "engine/scene/data.h"

/// Copies packed objects (prefabs in JSON) into a container. The last two functions find the packed object by the name
/// of its component:
///
///     TransformExtensions::LoadChildFromTemplatesCommonOfType<ReadingPopup>(container)
struct TransformExtensions {
    static Object* LoadChildFromResources(Object& container, std::string_view childPath)
    {
        const Object* packed = Packed(childPath);
        return packed ? &Copy(*packed, &container) : nullptr;
    }
    template <class T>
    static T* LoadChildFromResourcesOfType(Object& container, std::string_view childPath)
    {
        Object* child = LoadChildFromResources(container, childPath);
        return child ? child->Get<T>() : nullptr;
    }
    template <class T>
    static T* LoadChildFromTemplatesOfType(Object& container)
    {
        return LoadChildFromResourcesOfType<T>(container, "Prefabs/Templates/" + ClassName<T>());
    }
    template <class T>
    static T* LoadChildFromTemplatesCommonOfType(Object& container)
    {
        return LoadChildFromResourcesOfType<T>(container, "Prefabs/TemplatesCommon/" + ClassName<T>());
    }

private:
    template <class T>
    static std::string ClassName()
    {
        constexpr std::string_view name = NameOf<T>();
        return std::string(name.substr(name.rfind(':') + 1)); // without its namespace
    }
};
