#pragma once
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "games/adventure/adventure.h"
#include "games/adventure/proof/thumbs.h"
#include <gtest/gtest.h>

namespace adventure {

/// Base of tests that play one layout (a level) in a Trial (see thumbs.h).
class InLayout : public testing::Test {
public:
    InLayout()
    {
        SetDataFolder(testing::TempDir() + "adventure");
        ReopenSettings();
    }
    ~InLayout() override { EXPECT_EQ(ErrorCount(), _errorsExpected); }
    int _errorsExpected = ErrorCount();

    static void Run(float seconds, double frame = Thumbs::FrameTime)
    {
        for (double time = 0; time < seconds; time += frame)
            World::Frame(frame);
    }
    static Object& Thing(std::string_view name) { return *LevelMapType::Instance->Find("Things")->Find(name); }
    static void PutHero(Point place) { Hero().Owner().SetWorldPosition(place); }

    template <class Test>
    static bool HappensWithin(float seconds, Test test)
    {
        for (double time = 0; time < seconds && !test(); time += Thumbs::FrameTime)
            World::Frame(Thumbs::FrameTime);
        return test();
    }
    static bool IsHurtWithin(float seconds)
    {
        return HappensWithin(seconds, [] { return Hero().Health < Hero().maxHealth; });
    }

    /// Keeps the first thing of that name, and takes everything else out of the layout.
    static Ref<Object> Only(std::string_view name)
    {
        Object& things = *LevelMapType::Instance->Find("Things");
        Object* kept = things.Find(name);
        for (size_t i = things.ChildCount(); i-- > 0;)
            if (&things.Child(i) != kept)
                things.Child(i).Destroy();
        return kept;
    }
    static void PutHeroAt(const Ref<Object>& thing, Point offset)
    {
        Hero().Owner().SetWorldPosition(thing->WorldPosition().Flat() + offset);
        Hero().velocity = {};
    }

    /// Adds an object from data, at this distance from the hero. In the data, the names of components don't begin with
    /// "adventure.".
    static Object& Add(std::string_view data, Point fromHero = {})
    {
        static int made = 0;
        return *Spawn(Pack("Games/adventure/Added" + std::to_string(made++), std::string(data)),
                      PlaceOf(Hero()) + fromHero);
    }
};

}
