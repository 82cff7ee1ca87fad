#include "engine/core.h"
#include "engine/draw/sprite.h"

namespace CarGame {

enum class ColorEnum {
    Custom,
    White,
    Black,
    SkyBlue,
    DeepBlue,
    GunMetalGray,
    CanaryYellow,
    RaceRed,
    BrightOrange,
    LimeGreen
};
DESCRIBE_ENUM(ColorEnum, Custom, White, Black, SkyBlue, DeepBlue, GunMetalGray, CanaryYellow, RaceRed, BrightOrange,
              LimeGreen)

static Colour Paint(ColorEnum name)
{
    constexpr std::string_view Paints[] = {"#FFFFFF", "#202020", "#1AC4DB", "#1275DB", "#4C4D4D",
                                           "#F6D506", "#FF0020", "#F66906", "#04F100"};
    Colour paint;
    paint.FromText(Paints[int(name) - int(ColorEnum::White)]);
    return paint;
}

/// Gives a car's white body its paint and its extras.
class CarCustomization final : public Component {
    void OnStart() override
    {
        Sprite& body = *Get<Sprite>();
        if (PaintColor != ColorEnum::Custom)
            body.SetTint(Paint(PaintColor));
        _wing->SetShown(_hasWing);
        _wing->SetTint(_matchWingToBodyColor ? body.Tint() : Paint(ColorEnum::GunMetalGray));
        _darkHood->SetShown(_hasDarkHood);
        _sunRoof->SetShown(_hasSunRoof);
        _stripes->SetShown(_hasStripes);
    }

    ColorEnum PaintColor = ColorEnum::Custom;
    bool _hasWing = false, _hasSunRoof = false, _hasStripes = false, _hasDarkHood = false,
         _matchWingToBodyColor = false;
    Ref<Sprite> _wing;
    Ref<Object> _darkHood, _sunRoof, _stripes;

    DESCRIBE(CarCustomization, Component, PaintColor, _hasWing, _hasSunRoof, _hasStripes, _hasDarkHood,
             _matchWingToBodyColor, _wing, _darkHood, _sunRoof, _stripes)
};
COMPONENT(CarCustomization);

}
