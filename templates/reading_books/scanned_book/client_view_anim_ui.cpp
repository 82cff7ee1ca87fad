#include "templates/reading_books/scanned_book/client_view_anim_ui.h"
#include "content/hints/way_on.h"
#include "core/arabic/rtl_text.h"
#include "engine/motion/animation.h"
#include "engine/ui/slider.h"
#include <cmath>
#include <utility>

namespace ocr_book {

COMPONENT(ClientViewAnimUI);

void ClientViewAnimUI::OnCreate()
{
    slider->_pressed.Add(this, [this] { StopAll(); }); // the bar stays as long as a finger holds the slider
    slider->_changed.Add(this, [this](float) { OnSliderChanged(); });
    slider->_letGo.Add(this, [this](float) {
        StayAWhile();
        if (SliderPage() != _page)
            PageChosen.Raise(SliderPage());
    });
}

void ClientViewAnimUI::AnimateHUD()
{
    if (_isIn)
        return AnimateOut();
    _isIn = true;
    Get<Animation>()->PlayClip("EbookUITransitionIn");
    StayAWhile();
}

void ClientViewAnimUI::StayAWhile()
{
    StopAll();
    After(3, [this] { AnimateOut(); });
}

void ClientViewAnimUI::AnimateOut()
{
    if (std::exchange(_isIn, false))
        Get<Animation>()->PlayClip("EbookUITransitionOut");
}

void ClientViewAnimUI::ShowPlayMode(bool isPlayMode)
{
    _pauseIcon->SetShown(isPlayMode);
    _playIcon->SetShown(!isPlayMode);
}

void ClientViewAnimUI::CallToPlay(bool calls) { WayOn::SetOpen(*_playButt, calls); }

void ClientViewAnimUI::UpdateSlider(int page, int pages)
{
    _page = page;
    _pages = pages;
    if (slider->IsPressed()) // the child is choosing a page, and the voice has gone on to the next one
        return;
    slider->SetSilently(pages > 1 ? float(page) / float(pages - 1) : 0);
    OnSliderChanged();
}

int ClientViewAnimUI::SliderPage() const { return int(std::lround(slider->Value() * float(_pages - 1))); }

void ClientViewAnimUI::OnSliderChanged()
{
    _sliderPageNumber->SetText("صفحة " + std::to_string(SliderPage() + 1) + " من " + std::to_string(_pages));
}

}
