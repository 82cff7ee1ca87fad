#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Helper threads for work that would hold up the frames. Their jobs must not touch objects or components.
class Workers {
public:
    /// Runs `job` on a helper thread, then passes its result to `then` on the main thread. If the owner has been
    /// destroyed by then, the result is dropped. Without an owner, `then` is always called. The main thread does this
    /// in phase Due of a frame (frame.h).
    template <class Job, class Then>
    static void Run(Job job, const Component* owner, Then then)
    {
        using Result = decltype(job());
        // The job must be moved, not copied: the thread may start before this function ends, and the count of a
        // closure's copies isn't safe across threads.
        if constexpr (std::is_void_v<Result>)
            Begin(static_cast<Job&&>(job), owner, then);
        else {
            struct Shared {
                Result _result{};
            };
            auto* shared = new Shared;
            Begin([job = static_cast<Job&&>(job), shared]() mutable { shared->_result = job(); }, owner,
                  Ending<Shared, Then>(shared, static_cast<Then&&>(then)));
        }
    }
    /// Runs the action on the main thread, in phase Due of a frame. You can call this from any thread.
    static void Post(Action action);
    static bool AreBusy(); // true until all jobs have ended
    static void Finish();  // at the app's end: waits for all jobs and drops their results

private:
    static void Begin(Action job, const Component* owner, Action then);

    template <class Shared, class Then>
    struct Ending {
        Ending(Shared* shared, Then&& then) : _shared(shared), _then(static_cast<Then&&>(then)) {}
        Ending(Ending&& other) : _shared(other._shared), _then(static_cast<Then&&>(other._then))
        {
            other._shared = nullptr;
        }
        ~Ending() { delete _shared; }
        void operator()() { _then(static_cast<decltype(_shared->_result)&&>(_shared->_result)); }
        Shared* _shared;
        Then _then;
    };
};

/// Work that goes on between frames, such as a request to a server. Register a function that tells whether it is under
/// way: `static Outside requests{&RequestsAreUnderWay};`. In tests the clock stands still until the work has ended, so
/// that the result doesn't depend on how quick the machine is.
class Outside {
public:
    explicit Outside(bool (*isUnderWay)());
    static bool IsUnderWay();

private:
    bool (*_isUnderWay)();
    Outside* _next;
};

}
