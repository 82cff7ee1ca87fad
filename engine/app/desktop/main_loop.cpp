#include "engine/app/main_loop.h"
#include "engine/draw/window.h"
#include "engine/scene/app.h"
#include "engine/scene/world.h"
#include "engine/sound/card.h"
#include "engine/ui/devices/steps.h"
#include <SDL2/SDL_events.h>
#include <SDL2/SDL_video.h>
#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <thread>

namespace engine {

using Clock = std::chrono::steady_clock;

static bool isMinimised = false;

static void HearWindow(uint8_t event)
{
    switch (event) {
    case SDL_WINDOWEVENT_EXPOSED: return Window::Redraw();
    case SDL_WINDOWEVENT_FOCUS_GAINED: return App::SetFocus(true);
    case SDL_WINDOWEVENT_FOCUS_LOST: return App::SetFocus(false);
    case SDL_WINDOWEVENT_MINIMIZED: isMinimised = true; return;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED: isMinimised = false; return Window::Redraw();
    }
}

static void Hear(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_QUIT: return App::Quit();
    case SDL_APP_LOWMEMORY: return App::TellLowMemory();
    case SDL_WINDOWEVENT: return HearWindow(event.window.event);
    }
}

bool MainLoop::Open(int pixelWidth, int pixelHeight, bool visible)
{
    World::Root();
    static const bool hears = (Input::AddWindowListener(&Hear), true);
    if (!hears || !Window::Open(pixelWidth, pixelHeight, visible ? Window::Visible::Yes : Window::Visible::No))
        return false;
    if (visible)
        SDL_SetWindowTitle(SDL_GL_GetCurrentWindow(), Title);
    // Without a display, SDL silently takes a driver that shows nothing.
    const char* name = SDL_GetCurrentVideoDriver();
    const std::string_view driver = name ? name : "";
    return !visible || std::getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy");
}

/// Pauses the app until its minimised window is shown again. Meanwhile nothing moves or makes a sound, and the app
/// needs almost no processor time.
static void AwaitReturn()
{
    MainLoop::SetPaused(true);
    while (isMinimised && !App::IsQuitting()) {
        SDL_WaitEvent(nullptr);
        std::vector<Step> steps;
        ReadDevices(steps);
        std::ranges::for_each(steps, &Inject); // otherwise a key that is released meanwhile would stay pressed
    }
    MainLoop::SetPaused(isMinimised);
}

void MainLoop::Run()
{
    SDL_MaximizeWindow(SDL_GL_GetCurrentWindow());
    SoundCard::Open();
    auto last = Clock::now(), next = last;
    while (!App::IsQuitting()) {
        // Count from the time at which the last frame was due. It may have begun later, and such delays would add up.
        const std::chrono::duration<double> wanted(1.0 / std::clamp(Time::FrameRate, 1, 60));
        next = std::max(next + std::chrono::duration_cast<Clock::duration>(wanted), last);
        std::this_thread::sleep_until(next);
        const auto now = Clock::now();
        World::Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        if (isMinimised && PausesMinimised) {
            AwaitReturn();
            last = Clock::now();
        }
    }
}

}
