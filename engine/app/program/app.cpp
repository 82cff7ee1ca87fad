#include "engine/app/main_loop.h"
#include "engine/device/messages.h"
#include "engine/scene/scenes.h"
#include <cstdio>
#include <cstring>

int main(int count, char** words)
{
    if (count == 2) {
        // The argument is a link that may contain a child's code. Erase it from the arguments, because all users of the
        // computer can see the arguments of running programs.
        engine::Links::SetAtStart(words[1]);
        std::memset(words[1], 0, std::strlen(words[1]));
    }
    engine::MainLoop::Title = "Qirelora";
    if (!engine::MainLoop::Open(1280, 960, true)) {
        std::fprintf(stderr, "There is no display here, so the app can't open its window. To play it without one, run\n"
                             "scripts/build drive, and then build/drive --help, which lists what you can do.\n");
        return 1;
    }
    engine::Scenes::Load(0);
    engine::MainLoop::Run();
    engine::MainLoop::Close();
}
