#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/function.h"

/// The backend has to call these functions, but they belong to higher layers. The code that implements such a function
/// stores it here.
struct AppCalls {
    static inline void (*ShowForceUpdate)() = nullptr;       // called when the school refuses an app that is too old
    static inline void (*ClearBundleCache)() = nullptr;      // called when the app changes to another school
    static inline void (*StudentRecordNotFound)() = nullptr; // called when the school no longer knows the child

    /// Shows that something can't be fetched. The child then chooses to try `again` or to `goOn` without it.
    static inline void (*ShowFailure)(ErrorType error, const char* messageKey, Action again, Action goOn) = nullptr;

    template <class... Arguments>
    static void Call(void (*function)(Arguments...), std::type_identity_t<Arguments>... arguments)
    {
        if (function)
            function(std::move(arguments)...);
    }
};
