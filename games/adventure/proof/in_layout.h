#pragma once
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "games/adventure/adventure.h"
#include "games/adventure/proof/thumbs.h"
#include <gtest/gtest.h>

namespace adventure {

/// For tests in a Trial.
class InLayout : public testing::Test {
public:
    InLayout()
    {
        SetDataFolder(testing::TempDir() + "adventure");
        ReopenSettings();
    }
    static void Run(float seconds)
    {
        for (double time = 0; time < seconds; time += Thumbs::FrameTime)
            World::Frame(Thumbs::FrameTime);
    }
    static Object& Thing(std::string_view name) { return *LevelMapType::Instance->Find("Things")->Find(name); }
    static void PutHero(Point place) { Hero().Owner().SetWorldPosition(place); }

    /// An object as data, so far from the hero. Its components are written without their area.
    static Object& Add(std::string_view data, Point fromHero = {})
    {
        static int made = 0;
        return *Spawn(Pack("Games/adventure/Added" + std::to_string(made++), std::string(data)),
                      PlaceOf(Hero()) + fromHero);
    }
};

}
