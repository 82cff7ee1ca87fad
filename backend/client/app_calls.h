#pragma once

/// What the backend asks of the rest of the app. Whoever can do it puts a function here.
struct AppCalls {
    static inline void (*ShowForceUpdate)() = nullptr;       // this app is too old for the school
    static inline void (*ClearBundleCache)() = nullptr;      // it belonged to another school
    static inline void (*StudentRecordNotFound)() = nullptr; // says so, signs out and opens the sign-in scene

    static void Call(void (*function)())
    {
        if (function)
            function();
    }
};
