#pragma once
#include "backend/records/deliverables.h"
#include "core/single/persistent_singleton.h"
#include <optional>

/// Celebrates a lesson that the child has just finished: the new stars appear on the lesson's card one after the other.
/// The cards listen to the events here.
class RewardSystemListener final : public PersistentSingleton<RewardSystemListener> {
public:
    using DeliverableDTO = BackendResponse::DeliverableDTO;

    // ---- for the card of the celebrated lesson ----
    Event<int> _contentCardUpdateStarEvent;                      // show this many full stars, at once
    Event<int> _contentCardAnimateStarEvent;                     // let the star with this index appear
    Event<const DeliverableDTO&> _contentCardUpdateEneStarEvent; // show the enrichment's star if the record has it
    Event<> _contentCardAnimateEneStarEvent;

    Event<> _starUpEvent;   // raised with each new star
    Event<> _updateUIEvent; // raised when the celebration is over

    /// Returns the celebrated lesson as it was before, or null if there is no celebration now.
    const DeliverableDTO* PreviousLessonDeliverable() const { return _before ? &*_before : nullptr; }
    bool RewardingProgress() const { return _before.has_value(); }

    void ClearData(); // called when the child signs out

private:
    void OnStart() override;
    void OnDeliverablesDataReceived();
    Routine Reward(DeliverableDTO before, DeliverableDTO now);
    void StarUp();

    std::optional<DeliverableDTO> _before;

    DESCRIBE(RewardSystemListener, PersistentSingleton<RewardSystemListener>, ClearData)
};
