#include "engine/draw/window.h"
#include "card.h"
#include "engine/draw/pane.h"
#include "engine/scene/frame.h"
#include "engine/scene/screen.h"
#include "stage.h"
#include "texture_body.h"
#include <GLES3/gl3.h>
#include <memory>

namespace engine {

namespace {
struct OpenWindow {
    std::unique_ptr<Card> _card;
    bool _isVisible = false, _hasPane = false;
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
    if (!open->_hasPane && !(open->_hasPane = Pane::Open(open->_width, open->_height, open->_isVisible))) {
        Close();
        return false;
    }
    if (Pane::IsLost())
        return false;
    TexturesOnCard::Forget(); // what was drawn without a card
    ++TexturesOnCard::_changes;
    open->_card = std::make_unique<Card>();
    if (open->_isVisible)
        Pane::Measure(open->_width, open->_height);
    SetSize(open->_width, open->_height);
    return true;
}

static void ForgetCard()
{
    if (!open->_card)
        return;
    TexturesOnCard::Forget();
    open->_card.reset();
}

void Window::Close()
{
    if (!open)
        return;
    ForgetCard();
    if (open->_hasPane)
        Pane::Close();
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
        Pane::Resize(pixelWidth, pixelHeight);
    else
        SetSize(pixelWidth, pixelHeight);
}

void Window::Draw()
{
    if (!open || !open->_isVisible)
        return;
    if (Pane::IsLost())
        ForgetCard();
    if (!MakeReady())
        return;
    int width = 0, height = 0;
    Pane::Measure(width, height);
    if (width != open->_width || height != open->_height)
        SetSize(width, height);
    const Point pixels{float(open->_width), float(open->_height)};
    if (!Stage::Update(pixels, false))
        return;
    Stage::Draw(pixels);
    Pane::Show();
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
