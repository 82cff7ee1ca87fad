#include "engine/app/main_loop.h"
#include "engine/scene/scenes.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include <cstdio>
#include <string_view>

/// Usage: build/authoring [scene]. Without a scene, the authors' first screen opens.
int main(int count, char** words)
{
    // An author's drafts and settings don't mix with those of a child on the same machine.
    engine::SetDataFolder(engine::DataFolder() + "tools");
    engine::ReopenSettings();
    const std::string_view scene = count == 2 ? words[1] : "ProductionApp";
    engine::MainLoop::Title = scene.starts_with("OCR") ? "Book tool" : "Production tools";
    if (!engine::MainLoop::Open(1600, 1000, true)) {
        std::fprintf(stderr, "The tools can't open a window here. Without a screen, use build/drive --scene %s\n",
                     scene.data());
        return 1;
    }
    engine::MainLoop::PausesMinimised = false;
    engine::Scenes::Load(scene);
    engine::MainLoop::Run();
    engine::MainLoop::Close();
}
