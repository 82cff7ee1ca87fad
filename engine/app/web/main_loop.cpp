#include "engine/app/main_loop.h"
#include "engine/draw/window.h"
#include "engine/scene/app.h"
#include "engine/scene/web/browser.h"
#include "engine/scene/world.h"
#include "engine/sound/card.h"
#include <algorithm>
#include <emscripten/bind.h>

namespace engine {

bool MainLoop::Open(int pixelWidth, int pixelHeight, bool)
{
    World::Root();
    return Window::Open(pixelWidth, pixelHeight, Window::Visible::Yes);
}

/// Returns the seconds until the next frame is due, or 0 if the app has ended.
static double RunFrame(double seconds)
{
    World::Frame(seconds);
    if (!App::IsQuitting())
        return 1.0 / std::clamp(Time::FrameRate, 1, 60);
    MainLoop::Close();
    return 0;
}

EMSCRIPTEN_BINDINGS(main_loop)
{
    emscripten::function("runFrame", &RunFrame);
    emscripten::function("setHidden", &MainLoop::SetPaused);
    emscripten::function("setFocus", &App::SetFocus);
}

void MainLoop::Run()
{
    SoundCard::Open();
    Script("frames").call<void>("begin");
}

}
