#include "pale.h"
#include "engine/draw/shape.h"
#include "engine/scene/data.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fmt/format.h>

using namespace engine;

namespace {

/// The contrast that large letters and icons need, by the usual rules for people with weak eyesight.
constexpr float LeastContrast = 3;

float Light(Colour colour)
{
    const auto linear = [](float part) {
        return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(colour._r) + 0.7152f * linear(colour._g) + 0.0722f * linear(colour._b);
}
float Contrast(Colour one, Colour other)
{
    const float a = Light(one), b = Light(other);
    return (std::max(a, b) + 0.05f) / (std::min(a, b) + 0.05f);
}
Colour Mixed(Colour over, Colour under)
{
    const auto mix = [part = over._a](float a, float b) { return a * part + b * (1 - part); };
    return {mix(over._r, under._r), mix(over._g, under._g), mix(over._b, under._b), 1};
}
Colour Times(Colour a, Colour b) { return {a._r * b._r, a._g * b._g, a._b * b._b, a._a * b._a}; }

class Reader {
public:
    explicit Reader(std::string_view file) : _file(file) {}
    void Read(const Object& object);
    std::vector<std::string> _found;

private:
    /// An area that is drawn behind the texts and icons on it. Texts and icons without a panel aren't judged, because
    /// the data file doesn't tell what is behind them.
    struct Panel {
        Rectangle _area;
        std::optional<Colour> _colour; // unset for a picture
    };
    std::optional<Colour> Behind(const Rectangle& area) const;
    void Judge(const Graphic& graphic, const Object& object);

    std::string _file, _path;
    std::vector<Panel> _panels;
};

Rectangle AreaOf(const Object& object)
{
    const Rectangle area = object.LocalRect();
    const Point3 low = object.ToWorld({area._x, area._y, 0});
    const Point3 high = object.ToWorld({area._x + area._width, area._y + area._height, 0});
    return {std::min(low._x, high._x), std::min(low._y, high._y), std::abs(high._x - low._x),
            std::abs(high._y - low._y)};
}
/// Whether at least the middle half of `what` is on the panel. Its edges don't count, because texts' areas often reach
/// beyond their panels.
bool IsOn(const Rectangle& panel, const Rectangle& what)
{
    const auto isInside = [](float at, float size, float from, float length) {
        return at + size / 4 >= from && at + size * 3 / 4 <= from + length;
    };
    return isInside(what._x, what._width, panel._x, panel._width) &&
           isInside(what._y, what._height, panel._y, panel._height);
}

std::optional<Colour> Reader::Behind(const Rectangle& area) const
{
    const auto behind =
        std::find_if(_panels.rbegin(), _panels.rend(), [&area](const Panel& panel) { return IsOn(panel._area, area); });
    return behind == _panels.rend() ? std::nullopt : behind->_colour;
}

void Reader::Judge(const Graphic& graphic, const Object& object)
{
    const std::optional<Colour> behind = Behind(AreaOf(object));
    const bool comesLater = graphic.Tint()._a < 0.3f;
    if (!behind || comesLater || !object.HasRect())
        return;
    const float contrast = Contrast(Mixed(graphic.Tint(), *behind), *behind);
    const bool isColouredLater = contrast < 1.01f;
    if (contrast < LeastContrast && !isColouredLater)
        _found.push_back(fmt::format("{}: {}: {} on {} has a contrast of {:.1f}, less than {}", _file, _path,
                                     graphic.Tint().ToText(), behind->ToText(), contrast, LeastContrast));
}

void Reader::Read(const Object& object)
{
    const std::string outer = _path;
    _path += (outer.empty() ? "" : "/") + std::string(object.NameText());
    const size_t before = _panels.size();
    if (const Shape* shape = object.Get<Shape>(); shape && shape->IsOn()) {
        const Colour colour = Times(shape->_colour, shape->Tint());
        const std::optional<Colour> behind = colour._a > 0.9f ? colour : Behind(AreaOf(object));
        const bool isStroke = object.Rotation()._z != 0;
        if (colour._a > 0 && !isStroke)
            _panels.push_back({AreaOf(object), behind ? std::optional(Mixed(colour, *behind)) : std::nullopt});
    }
    if (const Image* image = object.Get<Image>()) {
        if (image->_picture.ToText().starts_with("pictures/icons/"))
            Judge(*image, object);
        else
            _panels.push_back({AreaOf(object), {}});
    }
    if (const Text* text = object.Get<Text>())
        Judge(*text, object);
    for (size_t i = 0; i < object.ChildCount(); ++i)
        Read(object.Child(i));
    if (!object.IsOn()) // while this object is hidden, its panels aren't behind the next objects
        _panels.resize(before);
    _path = outer;
}

}

std::vector<std::string> PaleOnes()
{
    std::vector<std::string> found;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(AssetFolder)) {
        if (entry.path().extension() != ".json")
            continue;
        const std::string name = entry.path().lexically_relative(AssetFolder).replace_extension().generic_string();
        const Object* packed = Packed(name);
        if (!packed)
            continue;
        Reader reader(name);
        reader.Read(*packed);
        found.insert(found.end(), reader._found.begin(), reader._found.end());
    }
    return found;
}
