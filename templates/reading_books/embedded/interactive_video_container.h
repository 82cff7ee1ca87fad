#pragma once
#include "content/activity/hud.h"
#include "engine/scene/needed.h"

class DefaultHudBehavior;
class IActivityTemplate;
struct ContentMetadata;

/// Ids that content makers typed: spaces around them and small letters don't matter. None: there is no such content.
const ContentMetadata* FindTypedContent(std::string_view contentId);

/// A window over a film, book or page in which another activity is played, with one attempt. Nothing below it can be
/// touched. Hidden until it is opened.
class InteractiveVideoContainer final : public Component {
public:
    static bool CanOpen(std::string_view contentId); // a known content, and an activity: no game, film or lesson
    /// No, and nothing has changed: it can't open this content, or the window is in use. Else `closed` is
    /// called once, when the activity has reported or was left, and is gone.
    [[nodiscard]] bool Open(std::string_view contentId, Action closed);
    void Close();
    bool IsOpen() const { return IsShown(); }

    // Open() scales by the screen; a host may do otherwise afterwards.
    void AdjustScale(Point displaySize); // of a film
    void AdjustScale(float heightToWidth, float minimum);

    float fixScale = 0; // above 0.01: in place of the scale by the screen

private:
    void PopulateHUD(std::string_view instructionId, IActivityTemplate& activity);
    Routine ShowOneWayOut();
    void OnHudEvent(HudEvent event);
    void OnUIInteractivityChange(bool state);
    void OnCreate() override;

    Needed<DefaultHudBehavior> _header;
    Needed<Object> _frame;     // what is scaled
    Needed<Object> _container; // as large as the screen, which is what activities are laid out for
    Ref<IActivityTemplate> _activityTemplate;
    std::string _readingId;
    Action _closed;

    DESCRIBE(InteractiveVideoContainer, Component, _header, _frame, _container, fixScale)
};
