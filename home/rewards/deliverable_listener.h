#pragma once
#include "backend/records/deliverables.h"
#include "core/single/persistent_singleton.h"

/// Compares the school's answers: which of the child's lessons and books have been finished since the last one? The
/// home screen hands it each answer.
class DeliverableListener final : public PersistentSingleton<DeliverableListener> {
public:
    using Deliverables = std::vector<BackendResponse::DeliverableDTO>;

    Event<const Deliverables&, const Deliverables&> _deliverablesChangeEvent; // complete, incomplete
    Event<> _dataReady;                                                       // an answer has been compared
    Event<> _rewardsComplete; // the changes have been celebrated: from now on they are old

    bool IsChangeAvailable() const { return !_currentContentState.empty(); }
    /// What was newly finished, as it is now and, at the same places, as it was before.
    const Deliverables& GetCurrentContentstate() const { return _currentContentState; }
    const Deliverables& GetPreviousContentstate() const { return _previousContentState; }

    void ClearData(); // another child

private:
    void OnStart() override;
    void OnDeliverableChanged(const Deliverables& complete, const Deliverables& incomplete);
    void FindChanges();
    void ResetPreviousData();

    // One record for each work, in the order in which they were first seen.
    Deliverables _previousComplete, _previousIncomplete;
    Deliverables _currentComplete, _currentIncomplete;
    Deliverables _previousContentState, _currentContentState;
    bool _hasAnswer = false; // it may hold nothing finished, or nothing to do

    DESCRIBE(DeliverableListener, PersistentSingleton<DeliverableListener>, ClearData)
};
