#pragma once
#include "backend/records/deliverables.h"
#include "core/single/persistent_singleton.h"
#include <optional>

/// Celebrates a lesson that the child has just finished: its stars appear on its card one after the other. Cards listen
/// to the events and show the old stars until it is their turn.
class RewardSystemListener final : public PersistentSingleton<RewardSystemListener> {
public:
    using DeliverableDTO = BackendResponse::DeliverableDTO;

    // ---- for the card of the celebrated lesson ----
    Event<int> _contentCardUpdateStarEvent;                      // show this many full stars, at once
    Event<int> _contentCardAnimateStarEvent;                     // let this star arrive; the first is 0
    Event<const DeliverableDTO&> _contentCardUpdateEneStarEvent; // show the enrichment's star if the record has it
    Event<> _contentCardAnimateEneStarEvent;

    Event<> _starUpEvent;   // with each star that arrives
    Event<> _updateUIEvent; // the celebration is over

    /// The celebrated lesson as it was before. Null if there is no celebration.
    const DeliverableDTO* PreviousLessonDeliverable() const { return _before ? &*_before : nullptr; }
    bool RewardingProgress() const { return _before.has_value(); }

    void ClearData(); // for another child

private:
    void OnStart() override;
    void OnDeliverablesDataReceived();
    Routine Reward(DeliverableDTO before, DeliverableDTO now);
    void StarUp();

    std::optional<DeliverableDTO> _before;

    DESCRIBE(RewardSystemListener, PersistentSingleton<RewardSystemListener>, ClearData)
};
