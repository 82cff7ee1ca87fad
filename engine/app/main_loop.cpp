#include "main_loop.h"
#include "engine/draw/window.h"
#include "engine/net/http.h"
#include "engine/scene/app.h"
#include "engine/scene/workers/workers.h"
#include "engine/sound/card.h"
#include "engine/storage/settings.h"
#include "engine/ui/pointer.h"

namespace engine {

void MainLoop::SetPaused(bool paused)
{
    if (paused)
        Pointers::CancelAll();
    SoundCard::Pause(paused);
    App::SetPaused(paused);
    if (paused)
        SaveSettings(); // usually done at the end of each frame, but a paused app may never get another frame
}

void MainLoop::Close()
{
    App::End();
    Http::GiveUp();
    Workers::Finish();
    ReopenSettings(); // saves the settings and closes their file
    SoundCard::Close();
    Window::Close();
}

}
