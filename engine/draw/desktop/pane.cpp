#include "engine/draw/pane.h"
#include "engine/scene/log.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <utility>

namespace engine {

static SDL_Window* window = nullptr;
static SDL_GLContext context = nullptr;

/// Makes width and height smaller if the window wouldn't fit on the display together with its title and frame. The
/// window doesn't exist yet, so the size of title and frame is only estimated. The window keeps its proportions.
static void FitToDisplay(int& width, int& height)
{
    constexpr float WithoutFrame = 0.9f;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room))
        return;
    const float part =
        std::min(1.0f, WithoutFrame * std::min(float(room.w) / float(width), float(room.h) / float(height)));
    width = int(float(width) * part);
    height = int(float(height) * part);
}

bool Pane::Open(int width, int height, bool isVisible)
{
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // the tap that brings the window to the front counts, too
    if (!isVisible)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen"); // the variable SDL_VIDEODRIVER can name another driver
    if (SDL_InitSubSystem(SDL_INIT_VIDEO))
        return LogError("no window: {}", SDL_GetError()), false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 16); // for Card::DrawCovers(), which finds out what is hidden
    if (isVisible)
        FitToDisplay(width, height);
    const uint32_t flags = SDL_WINDOW_OPENGL | (isVisible ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0);
    window = SDL_CreateWindow("", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (!context) {
        LogError("no window: {}", SDL_GetError());
        Close();
        return false;
    }
    SDL_GL_SetSwapInterval(isVisible ? 1 : 0);
    return true;
}

void Pane::Close()
{
    if (context)
        SDL_GL_DeleteContext(std::exchange(context, nullptr));
    if (window)
        SDL_DestroyWindow(std::exchange(window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Pane::Resize(int width, int height) { SDL_SetWindowSize(window, width, height); }
void Pane::Measure(int& width, int& height) { SDL_GL_GetDrawableSize(window, &width, &height); }
float Pane::Millimetres()
{
    constexpr float Usual = 96; // dots in an inch
    int width = 0, height = 0;
    float upright = 0;
    SDL_GetWindowSize(window, &width, &height);
    const bool isKnown = !SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), nullptr, nullptr, &upright);
    return float(height) / (isKnown && upright > 0 ? upright : Usual) * 25.4f;
}
void Pane::Show() { SDL_GL_SwapWindow(window); }
bool Pane::IsLost() { return false; }

}
