#include "templates/reading_books/story_book/interactive_ebook_hud.h"
#include "content/hints/way_on.h"
#include "core/arabic/rtl_text.h"
#include "engine/motion/animation.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"
#include "templates/reading_books/story_book/ib_highlighter.h"

namespace story_book {

COMPONENT(InteractiveEbookHUD);

using EbookCurl::FLIP_MODE;

static std::string Localized(std::string_view key) { return RtlText::LookUp ? RtlText::LookUp(key) : std::string(key); }

void InteractiveEbookHUD::SetUpHUD(int spreads, Function<void(FLIP_MODE)> onTurnPage, Action onQuit)
{
    _onTurnPageUsingSlider = std::move(onTurnPage);
    _onPressQuit = std::move(onQuit);
    _slider->SetLimits(1, float(spreads));
    _iBHighlighter = Owner().GetAbove<IBHighlighter>();
    _iBHighlighter->PlayingChanged.Add(this, [this](bool isPlaying) { SetSliderButtonSprite(isPlaying); });
}

// ---- the slider ----

void InteractiveEbookHUD::UpdateSliderUI(int spread)
{
    _spread = spread;
    WayOn::SetOpen(_playPauseButton->Owner(), false);
    _slider->SetSilently(float(spread));
    _sliderPageNumber->SetText(Localized("KEY_BOOK_PAGE") + " " + std::to_string(spread) + " " +
                               Localized("KEY_BOOK_OF") + " " + std::to_string(int(_slider->Highest())));
}

/// Turns one page, however far the child has moved the slider's handle. The handle first jumps back to the old page.
/// When the page has turned, UpdateSliderUI() moves the handle to the new page.
void InteractiveEbookHUD::OnMouseUpSlider()
{
    constexpr float Tremor = 0.01f;
    const bool hasRisen = _slider->Value() > float(_spread) + Tremor;
    _slider->SetSilently(float(_spread));
    if (_slider->Highest() > 1)
        _onTurnPageUsingSlider(hasRisen ? FLIP_MODE::LeftToRight : FLIP_MODE::RightToLeft);
}

void InteractiveEbookHUD::SetInteractivity(bool value) { _SliderContainer->SetUsable(value); }

void InteractiveEbookHUD::AnimateHUD()
{
    _isBarShown = !_isBarShown;
    _animator->PlayClip(_isBarShown ? "EbookUITransitionIn" : "EbookUITransitionOut");
    Stop(_puttingAway);
    if (_isBarShown)
        _puttingAway = Start(PutBarAwayLater());
}

Routine InteractiveEbookHUD::PutBarAwayLater()
{
    co_await Seconds(3);
    co_await Until([this] { return !_slider->IsPressed(); });
    _puttingAway = {};
    AnimateHUD();
}

// ---- the voice ----

void InteractiveEbookHUD::ModeSelected(EBOOK_MODE mode)
{
    _playPauseButton->SetShown(mode == EBOOK_MODE::READING_MODE_WITH_AUDIO);
}

void InteractiveEbookHUD::SetPlayPauseInteractivity(bool value) { _playPauseButton->SetUsable(value); }

void InteractiveEbookHUD::OnPressSliderButton()
{
    _playerPausedExplicitly = _iBHighlighter->IsPlaying();
    if (_playerPausedExplicitly)
        _iBHighlighter->PauseHighlighter();
    else
        _iBHighlighter->PlayHighlighter();
    WayOn::SetOpen(_playPauseButton->Owner(), _playerPausedExplicitly);
}

void InteractiveEbookHUD::SetSliderButtonSprite(bool isAudioOn)
{
    if (!_playSign || !_pauseSign) // they are gone if the voice stops because the book is being destroyed
        return;
    _playSign->SetShown(!isAudioOn);
    _pauseSign->SetShown(isAudioOn);
    if (isAudioOn)
        WayOn::SetOpen(_playPauseButton->Owner(), false); // the voice may also go on by itself, after an activity
}

}
