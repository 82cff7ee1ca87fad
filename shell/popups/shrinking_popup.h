#pragma once
#include "engine/sound/clip.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Speaker;
}

/// Marks the panel of a popup: the part that shrinks when the popup closes.
class TweenPopup final : public Component {
public:
    /// Shrinks the panel at or below `popup`, then destroys the popup.
    static void Close(Object& popup);

private:
    void OnEnable() override; // lets the panel grow when the popup appears

    DESCRIBE(TweenPopup, Component)
};

/// Base of popups that shrink when they close. A button of such a popup only runs its action. RunAndClose() also
/// closes the popup.
class ShrinkingPopup : public ScreenBase {
public:
    void DestroyGameObject() override;

    /// Runs a button's action, then closes the popup, unless the action has made it show another message.
    void RunAndClose(const Action& action);

protected:
    void CountShow() { ++_timesShown; } // call this with each new message
    void Speak(std::string_view message) const;

private:
    struct SpokenMessage {
        std::string _key;
        Clip _voice;
        DESCRIBE_RECORD(SpokenMessage, _key, _voice)
    };

    int _timesShown = 0;
    Ref<Speaker> _speaker;
    std::vector<SpokenMessage> _spoken; // the same messages as voices, for children who can't read

    DESCRIBE(ShrinkingPopup, ScreenBase, _speaker, _spoken)
};

/// Closes a popup when the child taps the area around it.
class DismissPopupOnSideTouches final : public Component {
public:
    void HidePopup();

private:
    bool _shouldDismissPopupOnSideTouches = false;

    DESCRIBE(DismissPopupOnSideTouches, Component, _shouldDismissPopupOnSideTouches, HidePopup)
};
