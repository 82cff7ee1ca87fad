#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Slider;
}
class RtlText;

namespace ocr_book {

/// The page slider, which slides in for three seconds, and the button that pauses the voice, which is always there.
class ClientViewAnimUI final : public Component {
public:
    void AnimateHUD(); // slides the page slider in, or out if it is in
    void AnimateOut();
    void ActivatePlayButt(bool shown) { _playButt->SetShown(shown); }
    void ShowPlayMode(bool isPlayMode); // true while the voice plays: the button then shows the sign for a pause
    void CallToPlay(bool calls);        // if true, a child who has stopped the voice is led to the play button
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
