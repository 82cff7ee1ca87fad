#include "engine/scene/app.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <utility>

namespace engine {

namespace {
bool isQuitting = false, isPaused = false, hasFocus = true;
}

bool App::IsQuitting() { return isQuitting; }
bool App::IsPaused() { return isPaused; }
bool App::HasFocus() { return hasFocus; }
void App::Quit() { isQuitting = true; }

void World::TellAll(Hook hook)
{
    std::vector<Component*> found; // their memory stays until the end of the frame
    for (const Type* type : Component::_type_._data->_family)
        if (type->_hooks & hook)
            for (Component* c : type->_data->_living)
                if (c && c->_created && c->_owner->_shown)
                    found.push_back(c);
    std::sort(found.begin(), found.end(), [](const Component* a, const Component* b) {
        return a->_type->_order != b->_type->_order ? a->_type->_order < b->_type->_order : a->_serial < b->_serial;
    });
    for (Component* c : found)
        if (!c->_gone)
            CallHook(*c, hook);
}

void App::SetPaused(bool paused)
{
    if (std::exchange(isPaused, paused) != paused)
        World::TellAll(paused ? HookPause : HookResume);
}
void App::SetFocus(bool focus)
{
    if (std::exchange(hasFocus, focus) != focus)
        World::TellAll(HookFocus);
}
void App::TellLowMemory() { World::TellAll(HookLowMemory); }

void App::End()
{
    World::Root();
    World::TellAll(HookQuit);
    World::DestroyScene(true);
    isQuitting = false;
}

}
