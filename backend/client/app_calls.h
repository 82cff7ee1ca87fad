#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/function.h"

/// Functions in higher layers that the backend has to call. The code that implements such a function sets it here.
struct AppCalls {
    static inline void (*ShowForceUpdate)() = nullptr;       // when the app is too old for the school
    static inline void (*ClearBundleCache)() = nullptr;      // when the app changes to another school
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
