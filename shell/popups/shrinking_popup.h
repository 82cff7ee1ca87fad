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
    void OnEnable() override; // it arrives with a small overshoot

    DESCRIBE(TweenPopup, Component)
};

/// Base of the popups that close with a movement. Their buttons don't close them by themselves.
class ShrinkingPopup : public ScreenBase {
public:
    void DestroyGameObject() override;

    /// Runs what a button is for, then closes the popup unless the action has given it something new to say.
    void RunAndClose(const Action& action);

protected:
    void CountShow() { ++_timesShown; }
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

/// Sits on the area around a popup and closes the popup when tapped.
class DismissPopupOnSideTouches final : public Component {
public:
    void HidePopup();

private:
    bool _shouldDismissPopupOnSideTouches = false;

    DESCRIBE(DismissPopupOnSideTouches, Component, _shouldDismissPopupOnSideTouches, HidePopup)
};
