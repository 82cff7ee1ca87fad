#pragma once
#include "engine/sound/clip.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Speaker;
}

/// Marks the panel of a popup: the part that shrinks when the popup closes.
class TweenPopup final : public Component {
public:
    /// Shrinks the panel of `popup`, then destroys the popup.
    static void Close(Object& popup);

private:
    void OnEnable() override; // lets the panel grow when the popup appears

    DESCRIBE(TweenPopup, Component)
};

/// Base of popups that shrink when they close. Their buttons don't close the popup by themselves. To close it, a button
/// has to call RunAndClose().
class ShrinkingPopup : public ScreenBase {
public:
    void DestroyGameObject() override;

    /// Runs the action, then closes the popup. If the action has made this popup show another message, the popup stays.
    void RunAndClose(const Action& action);

protected:
    void CountShow() { ++_timesShown; } // call this for each new message, so that RunAndClose() notices the message
    void Speak(std::string_view message) const;

private:
    struct SpokenMessage {
        std::string _key;
        Clip _voice;
        DESCRIBE_RECORD(SpokenMessage, _key, _voice)
    };

    int _timesShown = 0;
    Ref<Speaker> _speaker;
    std::vector<SpokenMessage> _spoken; // the messages as spoken texts, for children who can't read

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
