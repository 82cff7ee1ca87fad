#include "window.h"
#include "card.h"
#include "engine/scene/frame.h"
#include "engine/scene/log.h"
#include "engine/scene/screen.h"
#include "stage.h"
#include "texture_body.h"
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <algorithm>
#include <memory>

namespace engine {

namespace {
struct OpenWindow {
    SDL_Window* _window = nullptr;
    SDL_GLContext _context = nullptr;
    std::unique_ptr<Card> _card;
    bool _isVisible = false;
    int _width = 0, _height = 0;
};
OpenWindow* open = nullptr;
}

static void SetSize(int width, int height)
{
    open->_width = width;
    open->_height = height;
    if (!open->_isVisible && open->_card)
        open->_card->SetHiddenScreen(width, height);
    Screen::SetPixels(width, height);
    Stage::Renew();
}

bool Window::Open(int pixelWidth, int pixelHeight, Visible visible)
{
    Close();
    open = new OpenWindow;
    open->_isVisible = visible == Visible::Yes;
    SetSize(pixelWidth, pixelHeight);
    return !open->_isVisible || MakeReady();
}

/// Most invisible windows are never looked at: they have nothing to do with the graphics card until they are.
bool Window::MakeReady()
{
    if (!open || open->_card)
        return open;
    if (!open->_isVisible)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen"); // the environment wins
    const auto fail = [] {
        LogError("no window: {}", SDL_GetError());
        Close();
        return false;
    };
    if (SDL_InitSubSystem(SDL_INIT_VIDEO))
        return fail();
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_Rect room;
    if (open->_isVisible && !SDL_GetDisplayUsableBounds(0, &room)) { // the same shape, as large as the display allows
        const float part = std::min({1.0f, float(room.w) / float(open->_width), float(room.h) / float(open->_height)});
        open->_width = int(float(open->_width) * part);
        open->_height = int(float(open->_height) * part);
    }
    const uint32_t flags = open->_isVisible ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0;
    open->_window = SDL_CreateWindow("", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, open->_width, open->_height,
                                     flags | SDL_WINDOW_OPENGL);
    open->_context = open->_window ? SDL_GL_CreateContext(open->_window) : nullptr;
    if (!open->_context)
        return fail();
    SDL_GL_SetSwapInterval(open->_isVisible ? 1 : 0);
    TexturesOnCard::Forget(); // what was drawn without a card
    open->_card = std::make_unique<Card>();
    if (open->_isVisible)
        SDL_GL_GetDrawableSize(open->_window, &open->_width, &open->_height);
    SetSize(open->_width, open->_height);
    return true;
}

void Window::Close()
{
    if (!open)
        return;
    if (open->_card) {
        TexturesOnCard::Forget();
        open->_card.reset();
        SDL_GL_DeleteContext(open->_context);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    if (open->_window)
        SDL_DestroyWindow(open->_window);
    delete open;
    open = nullptr;
}

bool Window::IsOpen() { return open; }
int Window::PixelWidth() { return open ? open->_width : 0; }
int Window::PixelHeight() { return open ? open->_height : 0; }

void Window::Resize(int pixelWidth, int pixelHeight)
{
    if (!open)
        return;
    if (open->_isVisible)
        SDL_SetWindowSize(open->_window, pixelWidth, pixelHeight);
    else
        SetSize(pixelWidth, pixelHeight);
}

void Window::Draw()
{
    if (!open || !open->_isVisible)
        return;
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(open->_window, &width, &height);
    if (width != open->_width || height != open->_height)
        SetSize(width, height);
    const Point pixels{float(open->_width), float(open->_height)};
    if (!Stage::Update(pixels, false))
        return;
    Stage::Draw(pixels);
    SDL_GL_SwapWindow(open->_window);
}

Texture Window::Picture()
{
    if (!MakeReady())
        return {};
    const Point size{float(open->_width), float(open->_height)};
    Stage::Update(size, true);
    Stage::Draw(size);
    std::vector<uint8_t> pixels(size_t(open->_width) * open->_height * 4);
    glReadPixels(0, 0, open->_width, open->_height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (size_t i = 3; i < pixels.size(); i += 4)
        pixels[i] = 255;
    return Texture::FromPixels(open->_width, open->_height, pixels.data());
}
bool Window::Picture(const std::string& path) { return Picture().Save(path); }

static FramePart drawing{Phase::Draw, 0, &Window::Draw};

}
