#include "main_loop.h"
#include "engine/draw/window.h"
#include "engine/scene/app.h"
#include "engine/sound/card.h"
#include "engine/ui/pointer.h"

namespace engine {

void MainLoop::SetPaused(bool paused)
{
    if (paused)
        Pointers::CancelAll();
    SoundCard::Pause(paused);
    App::SetPaused(paused);
}

void MainLoop::Close()
{
    App::End();
    SoundCard::Close();
    Window::Close();
}

}
