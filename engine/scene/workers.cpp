#include "workers.h"
#include "world.h"
#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

namespace engine {

namespace {

struct Work {
    Action _job, _then;
    Ref<Component> _owner;
    bool _owned;
};

/// Closures are counted without locks: each is only ever in one thread's hands.
class Crew {
public:
    void Give(Work work)
    {
        const std::lock_guard lock(_mutex);
        _open.push_back(std::move(work));
        ++_unfinished;
        if (_threads.size() < 3 && _threads.size() < _unfinished)
            _threads.emplace_back([this] { Serve(); });
        _wake.notify_one();
    }
    void PutDone(Work work)
    {
        const std::lock_guard lock(_mutex);
        _done.push_back(std::move(work));
    }
    std::vector<Work> TakeDone()
    {
        const std::lock_guard lock(_mutex);
        return std::exchange(_done, {});
    }
    bool IsBusy()
    {
        const std::lock_guard lock(_mutex);
        return _unfinished > 0;
    }
    ~Crew()
    {
        {
            const std::lock_guard lock(_mutex);
            _closing = true;
        }
        _wake.notify_all();
        for (std::thread& thread : _threads)
            thread.join();
    }

private:
    void Serve()
    {
        for (std::unique_lock lock(_mutex);;) {
            _wake.wait(lock, [this] { return _closing || !_open.empty(); });
            if (_closing)
                return;
            Work work = std::move(_open.front());
            _open.pop_front();
            lock.unlock();
            Guarded([&] { work._job(); });
            lock.lock();
            _done.push_back(std::move(work));
            --_unfinished;
        }
    }

    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<Work> _open;
    std::vector<Work> _done;
    std::vector<std::thread> _threads;
    size_t _unfinished = 0;
    bool _closing = false;
};
Crew& TheCrew()
{
    static Crew crew;
    return crew;
}

void HandOver()
{
    for (Work& work : TheCrew().TakeDone())
        if (work._then && (!work._owned || work._owner))
            Guarded([&] { work._then(); });
}
const FramePart handOver{Phase::Due, 0, &HandOver};

}

void Workers::Begin(Action job, const Component* owner, Action then)
{
    TheCrew().Give({std::move(job), std::move(then), owner, owner != nullptr});
}
void Workers::Post(Action action) { TheCrew().PutDone({{}, std::move(action), {}, false}); }
bool Workers::AreBusy() { return TheCrew().IsBusy(); }

// ---- what a stepped clock waits for ----

static Outside* firstOutside = nullptr;
Outside::Outside(bool (*isUnderWay)()) : _isUnderWay(isUnderWay), _next(firstOutside) { firstOutside = this; }
bool Outside::IsUnderWay()
{
    for (const Outside* outside = firstOutside; outside; outside = outside->_next)
        if (outside->_isUnderWay())
            return true;
    return false;
}
static const Outside workers{&Workers::AreBusy};

}
