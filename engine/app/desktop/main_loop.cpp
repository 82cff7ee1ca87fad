#include "engine/app/main_loop.h"
#include "engine/draw/window.h"
#include "engine/scene/app.h"
#include "engine/scene/world.h"
#include "engine/sound/card.h"
#include "engine/ui/input.h"
#include <SDL2/SDL_events.h>
#include <SDL2/SDL_video.h>
#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <thread>

namespace engine {

using Clock = std::chrono::steady_clock;

static void Hear(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_QUIT: return App::Quit();
    case SDL_APP_WILLENTERBACKGROUND: return MainLoop::SetPaused(true);
    case SDL_APP_DIDENTERFOREGROUND: return MainLoop::SetPaused(false);
    case SDL_APP_LOWMEMORY: return App::TellLowMemory();
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_EXPOSED)
            Window::Renew();
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED || event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            App::SetFocus(event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED);
    }
}

bool MainLoop::Open(int pixelWidth, int pixelHeight, bool visible)
{
    World::Root();
    static const bool hears = (Input::PassOn(&Hear), true);
    if (!hears || !Window::Open(pixelWidth, pixelHeight, visible ? Window::Visible::Yes : Window::Visible::No))
        return false;
    // Without a display the library quietly takes a driver that shows nothing.
    const char* name = SDL_GetCurrentVideoDriver();
    const std::string_view driver = name ? name : "";
    return !visible || std::getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy");
}

void MainLoop::Run()
{
    SoundCard::Open();
    auto last = Clock::now(), next = last;
    while (!App::IsQuitting()) {
        // Counted on from the last due time, or the rate would creep above 60 by the time that a frame takes to begin.
        const std::chrono::duration<double> wanted(1.0 / std::clamp(Time::FrameRate, 1, 60));
        next = std::max(next + std::chrono::duration_cast<Clock::duration>(wanted), last);
        std::this_thread::sleep_until(next);
        const auto now = Clock::now();
        World::Frame(std::chrono::duration<double>(now - last).count());
        last = now;
    }
}

}
