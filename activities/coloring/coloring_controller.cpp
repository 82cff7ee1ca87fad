#include "activities/coloring/coloring_controller.h"
#include "activities/page/common/shell/page_activity.h"
#include "backend/services/student_service.h"
#include "content/play/trouble.h"
#include "content/themes/html_colour.h"
#include "core/extensions/collections.h"
#include "engine/device/gallery.h"
#include "engine/motion/tween.h"
#include "engine/scene/random.h"
#include "engine/sound/speaker.h"
#include "engine/storage/settings.h"
#include "engine/ui/image.h"
#include "engine/ui/input.h"
#include "shell/popups/qirel_utility.h"
#include <cstdio>
#include <utility>

namespace flood_fill {

COMPONENT(ColoringController);

// ---- saving ----

void ColoringController::SetTexture(Picture drawing)
{
    const auto& child = School()._currentStudent;
    std::string_view name = drawing.ToText();
    name.remove_prefix(name.rfind('/') + 1);
    name = name.substr(0, name.rfind('.'));
    _keys = std::to_string(child ? child->_studentId : 0) + "_" + std::string(name);
    PaintUI::SetTexture(drawing);
}

/// Saves the colour and the touched pixel of the drawing. A place on the screen wouldn't do, as screens differ in size.
void ColoringController::SaveProgress(Point pixel) const
{
    const int count = Settings::GetInt(_keys + "count");
    const std::string place = "(" + std::to_string(int(pixel._x)) + ".0, " + std::to_string(int(pixel._y)) + ".0)";
    Settings::Set(_keys + std::to_string(count), place);
    Settings::Set(_keys + "Color" + std::to_string(count), PaintColor.ToText());
    Settings::Set(_keys + "count", count + 1);
}

std::vector<PaintUI::Fill> ColoringController::RetrieveLastColors() const
{
    std::vector<Fill> fills;
    for (int i = 0, count = Settings::GetInt(_keys + "count"); i < count; ++i) {
        const std::optional<Colour> colour = HtmlColour(Settings::GetText(_keys + "Color" + std::to_string(i)));
        int x = 0, y = 0;
        if (colour && std::sscanf(Settings::GetText(_keys + std::to_string(i)).c_str(), "(%6d.%*d, %6d", &x, &y) == 2)
            fills.push_back({x, y, Pixel::Of(*colour)});
    }
    return fills;
}

void ColoringController::ResetProgress() { Settings::Delete(_keys + "count"); }

// ---- painting ----

void ColoringController::OnPainted(Point pixel, Point screen)
{
    SaveProgress(pixel);
    ShowEffects(screen);
}

void ColoringController::RandomColoring()
{
    if (imageContainer)
        imageContainer->RandomPaintBucketTool();
    ShowTexture();
}

void ColoringController::SetBorder(Ref<Object> border)
{
    if (currentBorder)
        currentBorder->Hide();
    currentBorder = border;
    currentBorder->Show();
}

Object& ColoringController::Splash(const Object& kind, Point screen) const
{
    constexpr float Lighter = 0.2f;
    Object& splash = Copy(kind, Owner().Parent());
    splash.Show();
    splash.SetWorldPosition({screen._x, screen._y, 0});
    splash.Get<Graphic>()->SetTint({PaintColor._r + Lighter, PaintColor._g + Lighter, PaintColor._b + Lighter, 1});
    return splash;
}

void ColoringController::PickColor(std::string_view HexColor)
{
    PaintUI::PickColor(HexColor);
    Object& splat = Splash(*splats, Input::Pointer()._position);
    splat.Get<Image>()->SetPicture(GetRandom(splateSprites));
    splat.SetAngle(float(Random::Whole(0, 360)));
    splat.SetScale(0.5f);
    Tween::ScaleTo(splat, 0.8f, 0.2f).Ease(Ease::SineOut);
    Tween::ScaleTo(splat, 1.f, 3).Delay(0.2f);
    Tween::FadeTo(splat, 0, 1).Delay(0.2f);
    splat.DestroyAfter(1.2f);
}

void ColoringController::ShowEffects(Point screen)
{
    constexpr int Drops = 10;
    constexpr float Fall = 420;
    for (int n = 0; n < Drops; ++n) {
        const Point way = Random::InDisc(50);
        Object& drop = Splash(*sphashMini, screen + way);
        Tween::MoveX(drop, drop.Position()._x + 5 * way._x, 1).Ease(Ease::QuadOut);
        Tween::MoveY(drop, drop.Position()._y + 5 * way._y - Fall, 1).Ease(Ease::BackIn);
        Tween::FadeTo(drop, 0, 1);
        drop.DestroyAfter(1);
    }
    Get<Speaker>()->Play();
}

// ---- the gallery ----

void ColoringController::SaveImage()
{
    if (!imageContainer || std::exchange(_isSaving, true))
        return;
    const int number = Settings::GetInt("imageNum") + 1;
    Gallery::Save(imageContainer->getTexture().Jpeg(92), "Qirel_" + std::to_string(number), "Qirelora", "jpg",
                  While(this, [this, number](std::string_view path) { ImageSaved(path, number); }));
}

void ColoringController::ImageSaved(std::string_view path, int number)
{
    _isSaving = false;
    if (path.empty())
        return ContentPlayer::GiveUp(nullptr, ErrorType::HttpError, "KEY_SOMETHING_WRONG");
    Settings::Set("imageNum", number);
    const auto finish = While(this, [this] { Owner().GetAbove<PageActivity>()->ExitGame(); });
    QirelUtility::ShowOneButtonPopup("KEY_IMAGE_SAVED", "KEY_OK", finish, "KEY_CONGRATS");
}

}
