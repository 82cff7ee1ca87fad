#include "activities/coloring/paint_ui.h"
#include "content/themes/html_colour.h"
#include "engine/scene/data.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include "engine/ui/image.h"
#include <cmath>
#include <filesystem>
#include <utility>

namespace flood_fill {

COMPONENT(PaintUI);

void PaintUI::SetTexture(Picture drawing)
{
    imageContainer.reset();
    Get<Image>()->SetPicture(drawing);
    const auto path = std::filesystem::absolute(AssetPath(drawing.ToText()));
    const auto read = [file = path.string(), fills = RetrieveLastColors()] {
        std::optional<DrawableTextureContainer> paper;
        std::string bytes;
        if (PixelBox pixels; Files::Read(file, bytes) && ReadPicture(bytes, pixels)) {
            paper.emplace(pixels);
            for (const Fill& fill : fills)
                paper->PaintBucketTool(fill.x, fill.y, fill.colour);
        }
        return paper;
    };
    Workers::Run(read, this, [this, turn = ++_opened](std::optional<DrawableTextureContainer> paper) {
        if (turn != _opened) // the child has opened another drawing
            return;
        imageContainer = std::move(paper);
        ShowTexture();
    });
}

void PaintUI::ShowTexture()
{
    Get<Image>()->SetTexture(imageContainer ? imageContainer->getTexture() : Texture());
    _changed.Raise();
}

void PaintUI::PickColor(std::string_view HexColor) { PaintColor = HtmlColour(HexColor).value_or(PaintColor); }

std::optional<Point3> PaintUI::BlankPlace() const
{
    if (!imageContainer)
        return {};
    const int width = imageContainer->getWidth(), height = imageContainer->getHeight();
    const Point middle{float(width) / 2, float(height) / 2};
    const auto isBlank = [&](int x, int y) {
        return imageContainer->getPixelColor(x, y).Matches(DrawableTextureContainer::WHITE);
    };
    const auto isBlankAround = [&](int x, int y, int room) { // `room` pixels to each side
        for (int away = 0; away <= room; ++away)
            if (!isBlank(x - away, y) || !isBlank(x + away, y) || !isBlank(x, y - away) || !isBlank(x, y + away))
                return false;
        return true;
    };
    // Returns the place nearest to the middle that has `room` blank pixels on each side.
    const auto nearestWith = [&](int room) {
        constexpr int Step = 12;
        std::optional<Point> best;
        for (int y = room; y < height - room; y += Step)
            for (int x = room; x < width - room; x += Step)
                if (const Point at{float(x), float(y)}; !best || Distance(at, middle) < Distance(*best, middle))
                    if (isBlankAround(x, y, room))
                        best = at;
        return best;
    };
    constexpr int Clumsy = 60, Sure = 12;
    const std::optional<Point> roomy = nearestWith(Clumsy), best = roomy ? roomy : nearestWith(Sure);
    if (!best)
        return {};
    const Rectangle area = Owner().LocalRect();
    return Owner().ToWorld(
        {area._x + area._width * best->_x / float(width), area._y + area._height * best->_y / float(height), 0});
}

void PaintUI::HearDown(const PointerEvent& event)
{
    if (!imageContainer)
        return;
    const Point3 at = Owner().ToLocal({event._position._x, event._position._y, 0});
    const Rectangle area = Owner().LocalRect();
    const Point pixel{std::floor((at._x - area._x) / area._width * float(imageContainer->getWidth())),
                      std::floor((at._y - area._y) / area._height * float(imageContainer->getHeight()))};
    if (imageContainer->IsPart(int(pixel._x), int(pixel._y)))
        _touched.Raise();
    if (!imageContainer->PaintBucketTool(int(pixel._x), int(pixel._y), Pixel::Of(PaintColor)))
        return;
    ShowTexture();
    OnPainted(pixel, event._position);
}

}
