#pragma once
#include "content/activity/hud.h"
#include "engine/scene/needed.h"

class DefaultHudBehavior;
class IActivityTemplate;
struct ContentMetadata;

/// Finds a content by an id that a content maker has typed. Spaces around the id and capital letters don't matter.
/// Returns null if there is no such content.
const ContentMetadata* FindTypedContent(std::string_view contentId);

/// A window over a film, book or page, in which another activity is played. The child has one attempt there. While the
/// window is open, nothing below it can be touched.
class InteractiveVideoContainer final : public Component {
public:
    static bool CanOpen(std::string_view contentId); // true for a known activity; false for games, films and lessons
    /// Opens an activity in the window. Once the child has finished or left the activity, the window closes and
    /// `closed` is called. Returns false and changes nothing if this content can't be opened, or if the window is
    /// already open.
    [[nodiscard]] bool Open(std::string_view contentId, Action closed);
    void Close();
    bool IsOpen() const { return IsShown(); }

    // Open() scales the window to the screen. To choose another scale, call one of these afterwards.
    void AdjustScale(Point displaySize); // fits the window to a film of this size
    void AdjustScale(float heightToWidth, float minimum);

    float fixScale = 0; // if above 0.01, the window always has this scale

private:
    void PopulateHUD(std::string_view instructionId, IActivityTemplate& activity);
    Routine ShowOneWayOut();
    void OnHudEvent(HudEvent event);
    void OnUIInteractivityChange(bool state);
    void OnCreate() override;

    Needed<DefaultHudBehavior> _header;
    Needed<Object> _frame;     // the object that AdjustScale scales
    Needed<Object> _container; // as large as the screen, because activities are laid out for a whole screen
    Ref<IActivityTemplate> _activityTemplate;
    std::string _readingId;
    Action _closed;

    DESCRIBE(InteractiveVideoContainer, Component, _header, _frame, _container, fixScale)
};
