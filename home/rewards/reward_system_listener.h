#pragma once
#include "backend/records/deliverables.h"
#include "core/single/persistent_singleton.h"
#include <optional>

/// Celebrates a lesson that the child has just finished: the new stars appear on the lesson's card one after the other.
/// To do so, it raises events, and the lesson's card shows the stars.
class RewardSystemListener final : public PersistentSingleton<RewardSystemListener> {
public:
    using DeliverableDTO = BackendResponse::DeliverableDTO;

    // ---- events that tell the lesson's card what to do ----
    Event<int> _contentCardUpdateStarEvent;  // show this many full stars, all at once
    Event<int> _contentCardAnimateStarEvent; // let the star with this index appear
    // The card has a separate star for the enrichment ("Ene"), the extra exercises after a lesson.
    Event<const DeliverableDTO&> _contentCardUpdateEneStarEvent; // show this star if the child has earned it
    Event<> _contentCardAnimateEneStarEvent;                     // let this star appear, with an animation

    Event<> _starUpEvent;   // raised with each new star
    Event<> _updateUIEvent; // raised when the celebration is over

    /// Returns the record of the celebrated lesson as it was before the child finished the lesson. Returns null if
    /// there is no celebration now.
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
