#pragma once
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "games/adventure/adventure.h"
#include "games/adventure/proof/thumbs.h"
#include <gtest/gtest.h>

namespace adventure {

/// Base of tests that play one layout (a level) without the school and the app around it. A test that begins with
/// `const Trial trial(3);` plays layout 3.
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

    /// Creates an object from JSON text. `fromHero` is the vector from the hero to the new object. The text can name
    /// this game's components without their namespace: "FallingObj" is enough for "adventure.FallingObj".
    static Object& Add(std::string_view data, Point fromHero = {})
    {
        static int made = 0;
        return *Spawn(Pack("Games/adventure/Added" + std::to_string(made++), std::string(data)),
                      PlaceOf(Hero()) + fromHero);
    }
};

}
