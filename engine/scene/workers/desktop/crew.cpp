#include "engine/scene/workers/crew.h"
#include "engine/scene/world.h"
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

namespace engine {

namespace {

using Crew::Work;

/// The helper threads and their jobs. Move the jobs, don't copy them: copies of a Function share a counter that has no
/// lock, so two threads must never hold copies of the same Function.
class Threads {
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
    void Finish()
    {
        {
            const std::lock_guard lock(_mutex);
            _closing = true;
        }
        _wake.notify_all();
        for (std::thread& thread : _threads)
            thread.join();
        _threads.clear();
        _closing = false;
    }
    ~Threads() { Finish(); }

private:
    void Serve()
    {
        for (std::unique_lock lock(_mutex);;) {
            _wake.wait(lock, [this] { return _closing || !_open.empty(); });
            if (_open.empty())
                return;
            Work work = std::move(_open.front());
            _open.pop_front();
            lock.unlock();
            Guarded(nullptr, [&] { work._job(); });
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
Threads& TheThreads()
{
    static Threads threads;
    return threads;
}

}

void Crew::Give(Work work) { TheThreads().Give(std::move(work)); }
void Crew::PutDone(Work work) { TheThreads().PutDone(std::move(work)); }
std::vector<Work> Crew::TakeDone() { return TheThreads().TakeDone(); }
bool Crew::IsBusy() { return TheThreads().IsBusy(); }
void Crew::Finish() { TheThreads().Finish(); }

}
