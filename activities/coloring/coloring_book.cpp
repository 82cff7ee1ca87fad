#include "activities/coloring/coloring_book.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/looks/keep_aspect.h"

namespace coloring_book {

COMPONENT(ColoringController);

void ColoringController::OnStart()
{
    InitColorPicker();
    InitWithRandomColoringPage();
}

void ColoringController::InitColorPicker()
{
    for (const Colour colour : ColorPalette) {
        Object& crayon = Copy(*ColorButtonPrefab, CrayonsContainerContent.Get());
        crayon.Show();
        crayon.GetBelow<Image>()->SetTint(colour);
        crayon.Get<Button>()->_click.Add(this, [this, &crayon, colour] { SetColor(crayon, colour); });
        if (!_chosenCrayon)
            SetColor(crayon, colour);
    }
}

/// The chosen crayon stands out towards the drawing.
void ColoringController::SetColor(Object& crayon, Colour colour)
{
    if (_chosenCrayon && _chosenCrayon.Get() != &crayon)
        Tween::MoveX(_chosenCrayon->Child(0), 0, 0.15f);
    _chosenCrayon = &crayon;
    Tween::MoveX(crayon.Child(0), 70, 0.15f);
    _surface->PaintColor = colour;
}

void ColoringController::InitWithRandomColoringPage()
{
    if (!ColoringPages.empty())
        InitWithColoringPage(GetRandom(ColoringPages));
}

void ColoringController::InitWithColoringPage(Picture page)
{
    _surface->SetTexture(page);
    _surface->Get<KeepAspect>()->Fit();
}

void ColoringController::OpenPagesBrowser()
{
    ColoringPagesPicker->Show();
    StopAll();
    Start(AddColoringPages());
}

Routine ColoringController::AddColoringPages()
{
    for (; currentPageId < ColoringPages.size(); co_await NextFrame())
        AddNextPage();
}

void ColoringController::AddNextPage()
{
    const Picture page = ColoringPages.at(currentPageId++);
    Object& thumbnail = Copy(*ColoringPageButonPrefab, ColoringPagesPickerContainerContent.Get());
    thumbnail.Show();
    thumbnail.GetBelow<Image>()->SetPicture(page);
    thumbnail.Get<Button>()->_click.Add(this, [this, page] {
        InitWithColoringPage(page);
        ClosePagesBrowser();
    });
}

}
