#include "engine/app/main_loop.h"
#include "engine/draw/window.h"
#include "engine/scene/log.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include <gtest/gtest.h>
#include <set>

namespace gallery {

/// Shows the gallery, whose scenes are samples of what the engine can do, on a tablet, a desktop and a phone. The log
/// must have no errors, and there must be something to see everywhere. PICTURES=folder keeps the pictures.
TEST(Gallery, ShowsOnEveryScreen)
{
    const std::pair<int, int> sizes[] = {{1024, 768}, {1280, 800}, {1600, 720}};
    ASSERT_TRUE(MainLoop::Open(1024, 768, false));
    for (const auto& [width, height] : sizes)
        for (const std::string scene :
             {"Gallery", "GalleryWidgets", "GalleryMoving", "GalleryPhysics", "GalleryBalls"}) {
            const std::string name = scene + std::to_string(width);
            const int errors = ErrorCount();
            Window::Resize(width, height);
            Scenes::Load(scene);
            for (int i = 0; i < 60; ++i)
                World::Frame(1.0 / 60);
            const Texture picture = Window::Picture();
            EXPECT_EQ(ErrorCount(), errors) << name;

            const std::vector<uint8_t> pixels = picture.Pixels();
            for (int part = 0; part < 16; ++part) { // four by four
                std::set<uint32_t> colours;
                for (int i = 0; i < 2000; ++i) {
                    const int x = (part % 4 * 100 + i * 37 % 100) * width / 400;
                    const int y = (part / 4 * 100 + i * 11 % 97) * height / 400;
                    const uint8_t* p = &pixels[(size_t(y) * width + x) * 4];
                    colours.insert(p[0] << 16 | p[1] << 8 | p[2]);
                }
                EXPECT_GT(colours.size(), 3u) << name << ": nothing to see in part " << part;
            }
            if (const char* folder = std::getenv("PICTURES"))
                EXPECT_TRUE(picture.Save(std::string(folder) + "/" + name + ".png"));
        }
    MainLoop::Close();
}

}
