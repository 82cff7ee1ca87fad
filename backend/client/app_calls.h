#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/function.h"

/// What the backend asks of the rest of the app. Whoever can do it puts a function here.
struct AppCalls {
    static inline void (*ShowForceUpdate)() = nullptr;       // this app is too old for the school
    static inline void (*ClearBundleCache)() = nullptr;      // it belonged to another school
    static inline void (*StudentRecordNotFound)() = nullptr; // says so, signs out and opens the sign-in scene

    /// Says that something can't be had. The child has it asked for `again`, or goes on without it.
    static inline void (*ShowFailure)(ErrorType error, const char* messageKey, Action again, Action goOn) = nullptr;

    template <class... Arguments>
    static void Call(void (*function)(Arguments...), std::type_identity_t<Arguments>... arguments)
    {
        if (function)
            function(std::move(arguments)...);
    }
};
