#include "card_load.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "frame_times.h"
#include "stage.h"
#include "textures_on_card.h"
#include <algorithm>
#include <fmt/format.h>

namespace engine {

struct LoadWatch {
    static void Look()
    {
        if (!_taking)
            return;
        _taking->_pictures = std::max(_taking->_pictures, TexturesOnCard::Bytes());
        _taking->_whileGrowing = std::max(_taking->_whileGrowing, TexturesOnCard::MostBytes());
        TexturesOnCard::MeasureAnew();
        if (Time::FrameNumber() % 30)
            return;
        const FrameTimesPause pause;
        const PaintedLayers painted = Stage::Layers();
        _taking->_layers.push_back(painted._all);
        _taking->_edged.push_back(painted._edged);
    }
    static inline CardLoad* _taking = nullptr;
};
static const FramePart looking{Phase::Draw, 2, &LoadWatch::Look};

CardLoad::CardLoad()
{
    Window::MakeReady(); // else nothing is on the card
    TexturesOnCard::MeasureAnew();
    LoadWatch::_taking = this;
}
CardLoad::~CardLoad()
{
    if (LoadWatch::_taking == this)
        LoadWatch::_taking = nullptr;
}

std::string CardLoad::Report() const
{
    const auto median = [](std::vector<double> values) {
        std::sort(values.begin(), values.end());
        return values.empty() ? 0 : values[values.size() / 2];
    };
    const double most = _layers.empty() ? 0 : *std::max_element(_layers.begin(), _layers.end());
    constexpr double Megabyte = 1 << 20;
    return fmt::format("times that each pixel is painted: median {:.2f}, most {:.2f}, the slow way, for edges: {:.2f}; "
                       "pictures on the graphics card: {:.0f} MB, at most {:.0f} MB",
                       median(_layers), most, median(_edged), double(_pictures) / Megabyte,
                       double(_whileGrowing) / Megabyte);
}

}
