#pragma once
#include "engine/scene/needed.h"
#include "templates/reading_books/page_curl/fold.h"
#include "templates/reading_books/story_book/ib_enumerations.h"

namespace engine {
class Animation;
class Button;
class CanvasGroup;
class Slider;
class Text;
}

namespace story_book {

class IBHighlighter;

/// The controls of the open book: a button that closes the book, a button that pauses the voice, and a bar with a
/// slider for the pages. The bar appears when the child taps the book.
class InteractiveEbookHUD final : public Component {
public:
    void SetUpHUD(int spreads, Function<void(EbookCurl::FLIP_MODE)> onTurnPage, Action onQuit);
    void UpdateSliderUI(int spread); // a spread is a pair of facing pages; the first spread is number 1
    void ModeSelected(EBOOK_MODE mode);
    void SetPlayPauseInteractivity(bool value);
    void SetInteractivity(bool value);
    void AnimateHUD(); // shows or hides the bar

    /// Returns true if the child has paused the voice. The next pages then aren't read aloud either.
    bool HasPlayerPausedExplicitly() const { return _playerPausedExplicitly; }

private:
    void OnMouseUpSlider();
    void OnPressSliderButton();
    void OnPressCloseButton() { _onPressQuit(); }
    void SetSliderButtonSprite(bool isAudioOn);
    Routine PutBarAwayLater();

    Ref<IBHighlighter> _iBHighlighter; // the component that reads the book aloud
    Ref<CanvasGroup> _SliderContainer;
    Needed<Slider> _slider;
    Needed<Button> _playPauseButton; // after the child has paused the voice, hints point at this button
    Ref<Object> _playSign, _pauseSign;
    Ref<Text> _sliderPageNumber;
    Ref<Animation> _animator;

    Function<void(EbookCurl::FLIP_MODE)> _onTurnPageUsingSlider;
    Action _onPressQuit;
    int _spread = 1;
    bool _isBarShown = false;
    bool _playerPausedExplicitly = false;
    Ref<Job> _puttingAway;

    DESCRIBE(InteractiveEbookHUD, Component, _SliderContainer, _slider, _playPauseButton, _playSign, _pauseSign,
             _sliderPageNumber, _animator, OnMouseUpSlider, OnPressSliderButton, OnPressCloseButton)
};

}
