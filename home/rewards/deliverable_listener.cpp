#include "home/rewards/deliverable_listener.h"
#include "home/rewards/reward_system_listener.h"
#include <algorithm>

COMPONENT(DeliverableListener);

using Deliverables = DeliverableListener::Deliverables;
using BackendResponse::DeliverableDTO;

static const DeliverableDTO* FindIn(const Deliverables& all, const DeliverableDTO& work)
{
    const auto found = std::ranges::find_if(all, [&](const DeliverableDTO& each) { return each.IsSameWork(work); });
    return found == all.end() ? nullptr : &*found;
}

/// Adds the latest records to `all`, where each replaces the older record of the same work.
static void Merge(const Deliverables& latest, Deliverables& all)
{
    for (const DeliverableDTO& one : latest)
        if (const DeliverableDTO* known = FindIn(all, one))
            all[size_t(known - all.data())] = one;
        else
            all.push_back(one);
}

void DeliverableListener::OnStart()
{
    _deliverablesChangeEvent.Add(this, [this](const Deliverables& complete, const Deliverables& incomplete) {
        OnDeliverableChanged(complete, incomplete);
    });
    _rewardsComplete.Add(this, [this] { ResetPreviousData(); });
}

void DeliverableListener::OnDeliverableChanged(const Deliverables& complete, const Deliverables& incomplete)
{
    const auto rewards = RewardSystemListener::instance();
    if (rewards && rewards->RewardingProgress())
        return;
    Merge(complete, _currentComplete);
    Merge(incomplete, _currentIncomplete);
    if (_hasAnswer)
        FindChanges();
    else
        ResetPreviousData(); // work that was finished before the first list isn't new: don't celebrate it
    _hasAnswer = true;
    _dataReady.Raise();
}

void DeliverableListener::FindChanges()
{
    _previousContentState.clear();
    _currentContentState.clear();
    for (const DeliverableDTO& now : _currentComplete) {
        if (FindIn(_previousComplete, now))
            continue;
        // `before` is null if the work is new in this list and already finished. Such work isn't celebrated.
        if (const DeliverableDTO* before = FindIn(_previousIncomplete, now)) {
            _previousContentState.push_back(*before);
            _currentContentState.push_back(now);
        }
    }
}

void DeliverableListener::ResetPreviousData()
{
    _previousComplete = _currentComplete;
    _previousIncomplete = _currentIncomplete;
}

void DeliverableListener::ClearData()
{
    for (Deliverables* all : {&_previousComplete, &_previousIncomplete, &_currentComplete, &_currentIncomplete,
                              &_previousContentState, &_currentContentState})
        all->clear();
    _hasAnswer = false;
}
