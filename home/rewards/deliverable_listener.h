#pragma once
#include "backend/records/deliverables.h"
#include "core/single/persistent_singleton.h"

/// Finds out which lessons and books the child has just finished. To do so, it compares each list of assigned work that
/// comes from the school with the previous list.
class DeliverableListener final : public PersistentSingleton<DeliverableListener> {
public:
    using Deliverables = std::vector<BackendResponse::DeliverableDTO>;

    /// The home screen raises this with each new list. The first value is the finished work, the second is the rest.
    Event<const Deliverables&, const Deliverables&> _deliverablesChangeEvent;
    Event<> _dataReady;       // raised when a new list has been compared with the previous one
    Event<> _rewardsComplete; // raised when the newly finished work has been celebrated

    bool IsChangeAvailable() const { return !_currentContentState.empty(); }
    // The newly finished lessons and books. The first function returns their records as they are now. The second
    // returns their earlier records, in the same order.
    const Deliverables& GetCurrentContentstate() const { return _currentContentState; }
    const Deliverables& GetPreviousContentstate() const { return _previousContentState; }

    void ClearData(); // call this when the child signs out

private:
    void OnStart() override;
    void OnDeliverableChanged(const Deliverables& complete, const Deliverables& incomplete);
    void FindChanges();
    void ResetPreviousData();

    // Each of these lists has at most one record of each lesson or book.
    Deliverables _previousComplete, _previousIncomplete;
    Deliverables _currentComplete, _currentIncomplete;
    Deliverables _previousContentState, _currentContentState;
    bool _hasAnswer = false; // true once the school has sent a list, even an empty one

    DESCRIBE(DeliverableListener, PersistentSingleton<DeliverableListener>, ClearData)
};
