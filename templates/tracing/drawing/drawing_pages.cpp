#include "templates/tracing/drawing/drawing_pages.h"
#include "activities/page/common/shell/retrieve_for_print.h"
#include "content/hints/way_on.h"
#include "core/audio/audio_manager.h"
#include "engine/device/gallery.h"
#include "engine/draw/graphic.h"
#include "engine/draw/texture.h"
#include "engine/draw/window.h"
#include "engine/motion/tween.h"
#include "shell/popups/qirel_utility.h"
#include <algorithm>

namespace tracing {

COMPONENT(FreeDraw_Manager);
COMPONENT(ColorYourName_Manager);
COMPONENT(path_template);

static bool IsWhite(Colour colour) { return colour._r >= 1 && colour._g >= 1 && colour._b >= 1; }

// ---- pencils ----

void PencilPage::SetColor(int colorIndex)
{
    const size_t index = size_t(colorIndex);
    if (index >= _pencils.size() || index >= _pencilColors.size())
        return;
    if (_currentPencil)
        Tween::MoveY(*_currentPencil, _manner._lowered, 0.25f);
    _currentPencil = _pencils.at(index);
    Tween::MoveY(*_currentPencil, _manner._raised, 0.25f);
    _currentColor = _pencilColors.at(index);
    AudioManager::instance()->PlayPrimarySFXSound(_selectSfx);
}

void PencilPage::LeadToSaving() const
{
    if (auto save = Owner().GetBelow<WayOn>())
        save->SwitchOn(true);
}

void PencilPage::SaveScreenshotToGallery()
{
    const auto saved = [this](std::string_view path) {
        if (!path.empty())
            ScreenshotSaved(path);
    };
    Gallery::Save(Window::Picture().Jpeg(90), _manner._pictureName, "Qirelora", "jpg", While(this, saved));
}

void PencilPage::ScreenshotSaved(std::string_view path)
{
    Log("Screenshot finished saving to {}", path);
    QirelUtility::ShowOneButtonPopup("KEY_IMAGE_SAVED", "KEY_OK", While(this, [this] { ExitGame(); }), "KEY_CONGRATS");
}

// ---- free drawing ----

void FreeDraw_Manager::OnStart() { AudioManager::instance()->PlayMusic(_bgm); }

void FreeDraw_Manager::Press(Object&, Point screen)
{
    BeginStroke(IsWhite(_currentColor) ? *_eraserTemplate : *_strokeTemplate).SetFixedColor(_currentColor);
    currentLineRender->Add(screen);
    LeadToSaving();
}

void FreeDraw_Manager::Move(Object& area, Point screen)
{
    if (currentLineRender && IsPaper(area))
        currentLineRender->Extend(screen);
}

// ---- the name ----

void ColorYourName_Manager::ApplyColor(Ref<Object> selectedLetter)
{
    selectedLetter->Get<Graphic>()->SetTint(_currentColor);
    const auto isWaiting = [](const Ref<Object>& letter) { return IsWhite(letter->Get<Graphic>()->Tint()); };
    if (std::ranges::none_of(_letters, isWaiting))
        LeadToSaving();
    AudioManager::instance()->PlayPrimarySFXSound(_applySfx);
}

void ColorYourName_Manager::PrintWorksheet(std::string_view WorkSheetUrl) { PrintFromBucket(WorkSheetUrl); }

// ---- the drawing pad ----

void path_template::SetColor(int colorIndex)
{
    const std::vector<Colour>& colours = _strokeTemplate->Get<LineRendererAttributes>()->colors;
    if (size_t(colorIndex) < colours.size())
        _currentColor = colours.at(size_t(colorIndex));
    currentLineRender = nullptr;
}

void path_template::Press(Object& area, Point screen)
{
    if (currentLineRender || IsBackground(area))
        return;
    BeginStroke(IsWhite(_currentColor) ? *_eraserTemplate : *_strokeTemplate).SetFixedColor(_currentColor);
    currentLineRender->Add(screen);
}

void path_template::Move(Object& area, Point screen)
{
    if (IsBackground(area)) {
        currentLineRender = nullptr;
        clickStarted = false;
    } else if (currentLineRender)
        currentLineRender->Extend(screen);
}

}
