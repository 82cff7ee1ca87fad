#include "engine/draw/shape.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/scene/tests/check.h"
#include "engine/ui/looks/bystander.h"
#include <gtest/gtest.h>

namespace engine {

TEST(Bystanders, AreSeenWholeOrNotAtAll)
{
    Object* room = Pack("Test/Room", R"({ "rect": {}, "children": [
        { "name": "Tree", "rect": [-1440, 0, 300, 300], "Shape": {}, "Bystander": {} },
        { "name": "Shelf", "rect": [1100, 0, 400, 300], "Shape": {}, "Bystander": {} },
        { "name": "Far", "rect": [-1800, 0, 300, 300], "Shape": {}, "Bystander": {} }] })");
    Object& all = Copy(*room, nullptr);
    const struct {
        int _width;
        float _tree, _shelf, _far; // 0: not drawn
    } rows[] = {{2048, 0, 0, 0},        {2458, 0, 0, 0},        {2600, 0, 1100, 0},         {2731, -1179.5f, 1100, 0},
                {3413, -1440, 1100, 0}, {3584, -1440, 1100, 0}, {4000, -1440, 1100, -1800}, {2048, 0, 0, 0}};
    for (const auto& row : rows) {
        Screen::SetPixels(row._width, 1536);
        RunFrames(1);
        const auto place = [&](const char* name) {
            const Object& object = *all.Find(name);
            return object.Get<Shape>()->IsOn() ? object.Anchored()._x : 0;
        };
        EXPECT_NEAR(place("Tree"), row._tree, 1) << row._width;
        EXPECT_NEAR(place("Shelf"), row._shelf, 1) << row._width;
        EXPECT_NEAR(place("Far"), row._far, 1) << row._width;
    }
    all.DestroyNow();
    ForgetPacked();
    Screen::SetPixels(2048, 1536);
}

}
