#pragma once
#include "camera.h"
#include "graphic.h"
#include "window.h"
#include <gtest/gtest.h>

namespace engine {

/// Base of tests that draw a scene in an invisible window of 1280 x 800 pixels and check the colours of single pixels.
struct Drawn : testing::Test {
    Drawn()
    {
        if (!Window::IsOpen())
            Window::Open(1280, 800, Window::Visible::No);
    }
    ~Drawn() override
    {
        for (const Ref<Object>& root : _roots)
            if (root)
                root->DestroyNow();
    }

    Object& Root(Name name)
    {
        Object& root = Make(name, nullptr);
        _roots.push_back(&root);
        return root;
    }
    /// Adds a camera that sees 16 x 10 units of the world and looks along the z axis.
    Camera& TestCamera()
    {
        Object& object = Root("Camera");
        object.SetPosition({0, 0, -10});
        Camera& camera = object.Add<Camera>();
        camera._background = {0, 0, 0};
        return camera;
    }

    struct Look {
        Texture _picture = Window::Picture();
        std::vector<uint8_t> _pixels = _picture.Pixels();
        /// Returns a letter for the colour of a pixel: k black, W white, R red, G green, B blue, y yellow, c cyan, m
        /// magenta, ? any other colour.
        char At(int x, int y) const
        {
            const uint8_t* p = &_pixels[(size_t(y) * _picture.Width() + x) * 4];
            int bits = 0;
            for (int i = 0; i < 3; ++i)
                if (p[i] > 200)
                    bits |= 1 << i;
                else if (p[i] > 55)
                    return '?';
            return "kRGyBmcW"[bits];
        }
        std::string Hex(int x, int y) const
        {
            const uint8_t* p = &_pixels[(size_t(y) * _picture.Width() + x) * 4];
            char text[8];
            std::snprintf(text, sizeof text, "#%02X%02X%02X", p[0], p[1], p[2]);
            return text;
        }
    };

private:
    std::vector<Ref<Object>> _roots;
};

}
