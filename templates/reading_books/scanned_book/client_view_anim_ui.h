#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Slider;
}
class RtlText;

namespace ocr_book {

/// The controls of the open book: a slider for the pages, which appears for three seconds, and a button that pauses the
/// voice, which is always visible.
class ClientViewAnimUI final : public Component {
public:
    void AnimateHUD(); // shows the page slider, or hides it if it is visible
    void AnimateOut();
    void ActivatePlayButt(bool shown) { _playButt->SetShown(shown); }
    void ShowPlayMode(bool isPlayMode); // pass true while the voice plays: the button then shows the pause sign
    void CallToPlay(bool calls);        // pass true if the child has paused the voice: hints then point at the button
    void UpdateSlider(int page, int pages);

    Event<int> PageChosen;

private:
    void OnCreate() override;
    void OnSliderChanged();
    void StayAWhile();
    int SliderPage() const;

    Needed<Slider> slider;
    Needed<RtlText> _sliderPageNumber;
    Needed<Object> _playButt, _playIcon, _pauseIcon;
    int _page = 0, _pages = 1;
    bool _isIn = false;

    DESCRIBE(ClientViewAnimUI, Component, slider, _sliderPageNumber, _playButt, _playIcon, _pauseIcon)
};

}
