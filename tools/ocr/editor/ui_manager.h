#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/canvas.h"

namespace engine {
class Slider;
class Text;
}

namespace ocr {

/// Greys out the panels that can't be used yet. Shows a progress bar over the tool during long tasks, such as
/// converting a PDF.
class UI_Manager final : public Component {
public:
    void ActiveBook(bool isOpen); // enables or disables all panels that need an open book
    void ActiveNarration(bool pageHasOne);
    void ActivePopup(bool pageHasOne);

    void ShowProgress(std::string_view caption, float part);
    void HideProgress() { _progress->Hide(); }
    bool IsBusy() const { return _progress->IsShown(); }

private:
    void OnStart() override { ActiveBook(false); }

    std::vector<Ref<CanvasGroup>> _needBook;
    Needed<CanvasGroup> audio, audioOptions, popup, popupOptions;
    Needed<Object> _progress;
    Needed<Slider> sliderVal;
    Needed<Text> sliderLable;

    DESCRIBE(UI_Manager, Component, _needBook, audio, audioOptions, popup, popupOptions, _progress, sliderVal,
             sliderLable)
};

}
