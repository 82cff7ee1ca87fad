#pragma once
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "games/adventure/adventure.h"
#include "games/adventure/proof/thumbs.h"
#include <gtest/gtest.h>

namespace adventure {

/// Base of tests that play one layout (a level) without the school and the app around it. Each test opens its layout
/// with `Trial trial(3);`, for example.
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

    /// Removes everything from the layout except the first thing with this name, and returns that thing.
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

    /// Creates an object from a JSON text, at this distance from the hero. In the text, leave out the "adventure."
    /// before the names of components.
    static Object& Add(std::string_view data, Point fromHero = {})
    {
        static int made = 0;
        return *Spawn(Pack("Games/adventure/Added" + std::to_string(made++), std::string(data)),
                      PlaceOf(Hero()) + fromHero);
    }
};

}
