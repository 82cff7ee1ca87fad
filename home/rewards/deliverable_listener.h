#pragma once
#include "backend/records/deliverables.h"
#include "core/single/persistent_singleton.h"

/// Compares each answer of the school with the one before, to find out which lessons and books the child has finished
/// in the meantime.
class DeliverableListener final : public PersistentSingleton<DeliverableListener> {
public:
    using Deliverables = std::vector<BackendResponse::DeliverableDTO>;

    /// The home screen raises this with each answer: first the finished work, then the rest.
    Event<const Deliverables&, const Deliverables&> _deliverablesChangeEvent;
    Event<> _dataReady;       // raised when a new answer has been compared with the last one
    Event<> _rewardsComplete; // raised when the newly finished work has been celebrated, and so is no longer new

    bool IsChangeAvailable() const { return !_currentContentState.empty(); }
    // The newly finished lessons and books, as they are now and as they were before, at the same indexes.
    const Deliverables& GetCurrentContentstate() const { return _currentContentState; }
    const Deliverables& GetPreviousContentstate() const { return _previousContentState; }

    void ClearData(); // call this when the child signs out

private:
    void OnStart() override;
    void OnDeliverableChanged(const Deliverables& complete, const Deliverables& incomplete);
    void FindChanges();
    void ResetPreviousData();

    // One record for each work, in the order in which they were first seen.
    Deliverables _previousComplete, _previousIncomplete;
    Deliverables _currentComplete, _currentIncomplete;
    Deliverables _previousContentState, _currentContentState;
    bool _hasAnswer = false; // true also after an answer without any work

    DESCRIBE(DeliverableListener, PersistentSingleton<DeliverableListener>, ClearData)
};
