#pragma once
#include "backend/records/deliverables.h"
#include "core/single/persistent_singleton.h"

/// Finds out which lessons and books the child has finished since the school's last answer. The home screen passes it
/// each answer.
class DeliverableListener final : public PersistentSingleton<DeliverableListener> {
public:
    using Deliverables = std::vector<BackendResponse::DeliverableDTO>;

    Event<const Deliverables&, const Deliverables&> _deliverablesChangeEvent; // complete, incomplete
    Event<> _dataReady;       // a new answer has been compared with the last one
    Event<> _rewardsComplete; // the changes have been celebrated: from now on they are old

    bool IsChangeAvailable() const { return !_currentContentState.empty(); }
    /// The newly finished lessons and books: as they are now and, at the same indexes, as they were before.
    const Deliverables& GetCurrentContentstate() const { return _currentContentState; }
    const Deliverables& GetPreviousContentstate() const { return _previousContentState; }

    void ClearData(); // for another child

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
