#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/function.h"

/// What the backend needs the rest of the app to do. The code that can do it puts its function here.
struct AppCalls {
    static inline void (*ShowForceUpdate)() = nullptr;       // for an app that is too old for the school
    static inline void (*ClearBundleCache)() = nullptr;      // for an app that now talks to another school
    static inline void (*StudentRecordNotFound)() = nullptr; // tells the child, signs out and opens the sign-in scene

    /// Shows that something can't be fetched. The child then chooses to try `again` or to `goOn` without it.
    static inline void (*ShowFailure)(ErrorType error, const char* messageKey, Action again, Action goOn) = nullptr;

    template <class... Arguments>
    static void Call(void (*function)(Arguments...), std::type_identity_t<Arguments>... arguments)
    {
        if (function)
            function(std::move(arguments)...);
    }
};
