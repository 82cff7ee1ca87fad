#pragma once
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/input.h"
#include <gtest/gtest.h>

namespace engine {

/// Base class of tests that touch the UI. It makes a canvas on a 4:3 screen, and its functions act like a finger.
struct Touching : testing::Test {
    Object& _canvas = Make("Canvas", nullptr);

    Touching()
    {
        Input::Reset();
        _canvas.Add<Canvas>();
        World::Frame(1 / 60.0);
    }
    ~Touching() override
    {
        _canvas.DestroyNow();
        Input::Reset();
        World::Frame(1 / 60.0);
        Screen::SetPixels(2048, 1536);
    }

    /// Makes an image at this place, measured from the lower left corner of the screen.
    Object& Element(Name name, const Rectangle& at, Object* parent = nullptr)
    {
        Object& object = Make(name, parent ? parent : &_canvas);
        object.SetRect(
            {{0, 0}, {0, 0}, {0.5f, 0.5f}, {at._x + at._width / 2, at._y + at._height / 2}, {at._width, at._height}});
        object.Add<Image>();
        return object;
    }

    static void Frames(int count = 1)
    {
        for (int i = 0; i < count; ++i)
            World::Frame(1 / 60.0);
    }
    static void Down(Point at, int touch = 0)
    {
        Input::InjectDown(at, touch);
        Frames();
    }
    static void Move(Point at, int touch = 0)
    {
        Input::InjectMove(at, touch);
        Frames();
    }
    static void Up(int touch = 0)
    {
        Input::InjectUp(touch);
        Frames();
    }
    static void Tap(Point at)
    {
        Down(at);
        Up();
        Frames();
    }
};

}
