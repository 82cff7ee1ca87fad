#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <chrono>
#include <cstdio>

// Milliseconds, best of many runs.

class Image : public Component {
public:
    Colour _tint;
    Picture _picture;
    float _amount = 1;
    bool _touch = true;
    float _cache[16];
    DESCRIBE(Image, Component, _tint, _picture, _amount, _touch)
};
class Text : public Component {
public:
    std::string _text;
    Colour _tint;
    float _size = 30;
    int _align = 0;
    DESCRIBE(Text, Component, _text, _tint, _size, _align)
};
class Button : public Component {
public:
    Event<> _click;
    Ref<Image> _target;
    bool _usable = true;
    void Click() {}
    DESCRIBE(Button, Component, _click, _target, _usable, Click)
};
class Mover : public Component {
public:
    float _x = 0;
    void OnFrame() override { _x += 1; }
    DESCRIBE(Mover, Component, _x)
};
class Sleeper : public Component {
public:
    bool _flag = false;
    Routine Sleep() { co_await Seconds(1000); }
    Routine Watch()
    {
        co_await Until([this] { return _flag; });
    }
    DESCRIBE(Sleeper, Component, _flag)
};
COMPONENT(Image);
COMPONENT(Text);
COMPONENT(Button);
COMPONENT(Mover);
COMPONENT(Sleeper);

template <class F>
static double Best(int runs, F f)
{
    double best = 1e9;
    for (int i = 0; i < runs; ++i) {
        const auto start = std::chrono::steady_clock::now();
        f();
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
        best = std::min(best, taken.count());
    }
    return best;
}
static void Frame() { World::Frame(0.016); }
static void Clear()
{
    while (World::Root().ChildCount())
        World::Root().Child(World::Root().ChildCount() - 1).Destroy();
    Frame();
}

int main()
{
    std::string cards = R"({ "children": [)"; // 250 objects, 500 components
    for (int i = 0; i < 125; ++i)
        cards += std::string(i ? "," : "") + R"({ "name": "Card", "rect": [720, 420],
            "Image": { "tint": [1, 0.5, 0.25, 1], "amount": 0.5 }, "Button": { "target": ".", "click": "Button.Click" },
            "children": [{ "name": "Label", "Text": { "text": "a text longer than the small buffer", "size": 31.5 },
                           "Image": { "amount": 0.25 } }] })";
    cards += "] }";
    std::printf("%8.4f  reading 500 components\n", Best(100, [&] { ForgetPacked(), Pack("Cards", cards); }));
    for (const std::string& error : DataErrors())
        std::printf("%s\n", error.c_str());
    const Object& packed = *Packed("Cards");

    double copy = 1e9, destroy = 1e9, free = 1e9;
    for (int i = 0; i < 200; ++i) {
        Object* made = nullptr;
        copy = std::min(copy, Best(1, [&] { made = &Copy(packed, nullptr); }));
        destroy = std::min(destroy, Best(1, [&] { made->Destroy(); }));
        free = std::min(free, Best(1, Frame));
    }
    std::printf("%8.4f  copying 500 components\n%8.4f  destroying them, %.4f freeing\n", copy, destroy, free);

    for (int i = 0; i < 80; ++i)
        Copy(packed, nullptr);
    Frame();
    std::printf("%8.4f  idle frame, 20,000 objects, 40,000 components\n", Best(200, Frame));
    for (int i = 0; i < 50; ++i)
        Make("Sleeper", &World::Root().Child(i)).Add<Sleeper>();
    World::NumberTree();
    size_t found = 0;
    std::printf("%8.4f  all 50 of a type\n", Best(200, [&] { found += All<Sleeper>().Count(); }));
    std::printf("%8.4f  renumbering the tree\n", Best(50, World::NumberTree));
    for (int i = 0; i < 20000; ++i)
        World::Root().Child(0).Child(0).Add<Mover>();
    Frame();
    std::printf("%8.4f  20,000 OnFrame\n", Best(100, Frame));
    Clear();

    Sleeper& sleeper = Make("Sleeper", nullptr).Add<Sleeper>();
    const auto start = [&](Routine (Sleeper::*routine)()) {
        for (int i = 0; i < 10000; ++i)
            sleeper.Start((sleeper.*routine)());
    };
    std::printf("%8.4f  starting 10,000 routines\n", Best(1, [&] { start(&Sleeper::Sleep); }));
    std::printf("%8.4f  frame with 10,000 waiting routines\n", Best(300, Frame));
    sleeper.StopAll();
    start(&Sleeper::Watch);
    std::printf("%8.4f  frame with 10,000 conditions\n", Best(100, Frame));
    sleeper.StopAll();
}
