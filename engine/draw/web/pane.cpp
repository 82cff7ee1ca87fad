#include "engine/draw/pane.h"
#include "engine/scene/log.h"
#include "engine/scene/web/browser.h"

namespace engine {

bool Pane::Open(int, int, bool)
{
    const bool isOpen = Script("pane").call<bool>("open");
    if (!isOpen)
        LogError("no window: this browser has no WebGL 2");
    return isOpen;
}

void Pane::Measure(int& width, int& height)
{
    const Js canvas = Script("pane").call<Js>("fit");
    width = canvas["width"].as<int>();
    height = canvas["height"].as<int>();
}

float Pane::Millimetres() { return Script("pane").call<float>("millimetres"); }

bool Pane::IsLost() { return Script("pane").call<bool>("isLost"); }

// The hosting page decides on place and size, and the browser shows what a frame has drawn.
void Pane::Close() {}
void Pane::Resize(int, int) {}
void Pane::Show() {}

}
