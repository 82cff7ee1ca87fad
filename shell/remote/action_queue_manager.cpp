#include "shell/remote/action_queue_manager.h"
#include "core/single/ui_lock_provider.h"
#include "engine/scene/scenes.h"
#include "shell/popups/qirel_utility.h"
#include <algorithm>
#include <utility>

COMPONENT(ActionQueueManager);

bool ActionQueueItem::IsValidIn(std::string_view scene) const
{
    return _validScenes.empty() || std::find(_validScenes.begin(), _validScenes.end(), scene) != _validScenes.end();
}

void ActionQueueItem::Retire()
{
    if (const Action retired = std::exchange(RetireHandler, {}))
        retired();
}

void ActionQueueManager::OnCreate()
{
    PersistentSingleton::OnCreate();
    Scenes::Loaded.Add(this, [this](std::string_view scene) { OnSceneLoaded(scene); });
    QirelUtility::_studentForgotten.Add(this, [this] { Clear(); });
}

void ActionQueueManager::MoveToQueue(std::unique_ptr<ActionQueueItem> item)
{
    (item->IsValidIn(Scenes::Current()) ? _activeQueue : _dormantQueue).push_back(std::move(item));
    ExecuteHighestPriority();
}

void ActionQueueManager::ExecuteHighestPriority()
{
    auto lock = UILockProvider::instance();
    if (!lock || !lock->_isLockFree() || _running || _activeQueue.empty())
        return;
    lock->AcquireLock(*this);
    _running = _activeQueue.front();
    _running->RetireHandler = [this] { OnCurrentItemRetire(); };
    const auto item = _running; // it may retire and be released during the call
    try {
        if (item->_requiresExternalHandler() && !_externalHandler.empty())
            HandOver(*item);
        else
            item->ShowAction();
    } catch (...) { // or the others would wait for ever
        LogCaught();
        item->Retire();
    }
}

void ActionQueueManager::OnCurrentItemRetire()
{
    const auto item = std::exchange(_running, nullptr);
    std::erase(_activeQueue, item);
    item->EndAction();
    ReleaseLock();
    Sort();
    ExecuteHighestPriority();
}

void ActionQueueManager::CurrentIndexItemExpired()
{
    if (_activeQueue.empty())
        return;
    if (_activeQueue.front() == _running) {
        _running->RetireHandler = {};
        _running = nullptr;
        ReleaseLock();
    }
    _activeQueue.erase(_activeQueue.begin());
    Sort();
    ExecuteHighestPriority();
}

void ActionQueueManager::ReleaseLock()
{
    if (auto lock = UILockProvider::instance(); lock && lock->_isLockAcquired(*this))
        lock->PassLock(*this, *lock);
}

void ActionQueueManager::Sort()
{
    // The running action stays first; of equal ones, the older runs first.
    const auto first = _activeQueue.begin() + (_running ? 1 : 0);
    std::stable_sort(first, _activeQueue.end(), [](const auto& a, const auto& b) {
        return std::pair(!a->_requiresExternalHandler(), a->_priority) <
               std::pair(!b->_requiresExternalHandler(), b->_priority);
    });
}

void ActionQueueManager::OnSceneLoaded(std::string_view scene)
{
    const auto move = [&](Queue& from, Queue& to, bool valid) {
        const auto stays = [&](const auto& item) { return item == _running || item->IsValidIn(scene) != valid; };
        const auto moving = std::stable_partition(from.begin(), from.end(), stays);
        to.insert(to.end(), moving, from.end());
        from.erase(moving, from.end());
    };
    move(_activeQueue, _dormantQueue, false);
    move(_dormantQueue, _activeQueue, true);
    Sort();
    After(0, "ExecuteHighestPriority"); // not at once: the new scene's components must start first
}

void ActionQueueManager::Clear()
{
    _dormantQueue.clear();
    std::erase_if(_activeQueue, [this](const auto& item) { return item != _running; });
}

// ---- handlers from outside ----

uint32_t ActionQueueManager::RegisterExternalHandler(FindHandler handler)
{
    _externalHandler.emplace_back(++_lastHandler, std::move(handler));
    if (!_activeQueue.empty() && _activeQueue.front()->_requiresExternalHandler())
        HandOver(*_activeQueue.front());
    return _lastHandler;
}
void ActionQueueManager::UnregisterExternalHandler(uint32_t handler)
{
    std::erase_if(_externalHandler, [handler](const auto& entry) { return entry.first == handler; });
}
void ActionQueueManager::HandOver(ActionQueueItem& item)
{
    for (const auto& [number, handler] : std::vector(_externalHandler))
        handler(item);
}
