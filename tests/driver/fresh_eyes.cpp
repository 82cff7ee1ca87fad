#include "fresh_eyes.h"
#include "backend/services/metadata_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/random.h"
#include "engine/scene/workers/stepped_clock.h"
#include "fidget.h"
#include "sample_play.h"
#include <algorithm>
#include <array>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <unistd.h>

namespace {

bool isOn = false;

constexpr int Side = 16; // pixels: width and height of a spot

/// Returns the sums of the colours in each spot of the picture. Comparing single pixels would find false differences:
/// while a text grows, the window stretches its letters a little, which changes their edges.
std::vector<std::array<int, 3>> Spots(const Texture& picture)
{
    const std::vector<uint8_t> pixels = picture.Pixels();
    const int across = picture.Width() / Side;
    std::vector<std::array<int, 3>> spots(size_t(across) * size_t(picture.Height() / Side));
    for (size_t spot = 0; spot < spots.size(); ++spot)
        for (int y = 0; y < Side; ++y)
            for (int x = 0; x < Side; ++x) {
                const size_t column = spot % size_t(across) * Side + size_t(x);
                const size_t row = spot / size_t(across) * Side + size_t(y);
                for (size_t colour = 0; colour < 3; ++colour)
                    spots[spot][colour] += pixels[(row * size_t(picture.Width()) + column) * 4 + colour];
            }
    return spots;
}

bool AreAlike(const Texture& shown, const Texture& made)
{
    constexpr int Visible = 16 * Side * Side; // the smallest difference that counts: 16 of 255 in each pixel
    return std::ranges::equal(Spots(shown), Spots(made), [](const auto& one, const auto& other) {
        for (size_t colour = 0; colour < 3; ++colour)
            if (std::abs(one[colour] - other[colour]) > Visible)
                return false;
        return true;
    });
}

void Look()
{
    constexpr int Often = 30; // frames
    static int frames = 0, found = 0;
    if (!isOn || ++frames < Often)
        return;
    const Texture shown = Window::Shown();
    if (!shown)
        return;
    frames = 0;
    Window::DrawFromScratch();
    const Texture made = Window::Picture();
    if (AreAlike(shown, made))
        return;
    const std::string name = fmt::format("out/window_{}_{}", getpid(), ++found);
    std::filesystem::create_directories("out");
    shown.Save(name + "_shows.png");
    made.Save(name + "_lacks.png");
    LogError("the window shows {}_shows.png, but should show {}_lacks.png", name, name);
}
const FramePart looking{Phase::Draw, 2, &Look};

}

void FreshEyes::SwitchOn()
{
    isOn = true;
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
}

bool FreshEyes::Watch(const std::string& which)
{
    constexpr double ByItself = 20, AtPlay = 10; // seconds
    // GameOrKind leaves out lessons and guided reading. They can still be asked for by their ids.
    const auto seriesOf = [&which](const ContentMetadata& content) {
        return content._id == which ? which : SamplePlay::GameOrKind(content);
    };
    const std::vector<ContentMetadata> chosen = SamplePlay::Named(which, seriesOf);
    for (const ContentMetadata& content : chosen) {
        fmt::print(stderr, "watch {} …\n", content._id); // the next lines in the log are about it
        Random::Seed(1);
        SamplePlay::Open(content._id);
        const bool isWay = !ContentPlayProgressHandler::IsPlaying();
        SteppedClock::Wait(ByItself);
        for (const double end = Time::UnscaledNow() + AtPlay;
             Time::UnscaledNow() < end && (isWay || ContentPlayProgressHandler::IsPlaying());)
            Fidget::Once(Fidget::WayOut::Avoided);
    }
    return !chosen.empty();
}
