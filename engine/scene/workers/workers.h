#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Helper threads for work that would hold up the frames. Their jobs must not touch objects or components.
class Workers {
public:
    /// Runs `job` on a helper thread. Afterwards, the main thread calls `then` with the result, in phase Due of a frame
    /// (frame.h). If the owner has been destroyed in the meantime, `then` isn't called. The owner may be null.
    template <class Job, class Then>
    static void Run(Job job, const Component* owner, Then then)
    {
        using Result = decltype(job());
        // Move the job, don't copy it. Copies of a Function share a counter (function.h). If a copy stayed here, this
        // thread and the helper thread could change the counter at the same time.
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

/// Work that is done outside the app's frames, such as a request to a server. Register a function that returns true
/// while the work goes on: `static Outside requests{&RequestsAreUnderWay};`. Tests then wait for the end of the work
/// before they run the next frame (stepped_clock.h).
class Outside {
public:
    explicit Outside(bool (*isUnderWay)());
    static bool IsUnderWay();

private:
    bool (*_isUnderWay)();
    Outside* _next;
};

}
