#include "engine/draw/texture.h"
#include "card.h"
#include "engine/scene/log.h"
#include "free_memory.h"
#include "stage.h"
#include "texture_body.h"
#include <algorithm>
#include <cstring>
#include <fstream>
#include <sstream>
#include <utility>

namespace engine {

// ---- handles ----

Texture::Texture(const Texture& other) : _body(other._body)
{
    if (_body)
        ++_body->_uses;
}
Texture& Texture::operator=(Texture other) noexcept
{
    std::swap(_body, other._body);
    return *this;
}
Texture::~Texture()
{
    if (!_body || --_body->_uses)
        return;
    TexturesOnCard::Take(*_body);
    if (_body->IsLarge())
        FreedMuch();
    delete _body;
}

// ---- making ----

Texture TextureBody::Of(int width, int height, std::vector<uint8_t> pixels)
{
    constexpr uint8_t unknown[4]{};
    Texture texture = Texture::FromPixels(1, 1, unknown);
    TextureBody& body = *texture.Body();
    body._width = width;
    body._height = height;
    body._pixels = std::move(pixels);
    return texture;
}

Texture Texture::FromMemory(std::string_view bytes)
{
    PixelBox pixels;
    if (!ReadPicture(bytes, pixels))
        return {};
    auto* body = new TextureBody;
    body->_width = pixels._width;
    body->_height = pixels._height;
    body->_encoded = bytes;
    body->_forCard.KeepIfThereIsRoom(TexturesOnCard::Prepared(*body, std::move(pixels))); // this is probably a worker
    return Texture(body);
}
std::string BytesOfFile(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream bytes;
    bytes << file.rdbuf();
    return bytes.str();
}
Texture Texture::FromFile(const std::string& path) { return FromMemory(BytesOfFile(path)); }

Texture Texture::FromPixels(int width, int height, const uint8_t* rgba)
{
    if (width <= 0 || height <= 0)
        return {};
    auto* body = new TextureBody;
    body->_width = width;
    body->_height = height;
    body->_pixels.assign(rgba, rgba + size_t(width) * height * 4);
    return Texture(body);
}
Texture Texture::FromCoverage(int width, int height, const uint8_t* alpha)
{
    if (width <= 0 || height <= 0)
        return {};
    auto* body = new TextureBody;
    body->_width = width;
    body->_height = height;
    body->_isCoverage = true;
    body->_pixels.assign(alpha, alpha + size_t(width) * height);
    return Texture(body);
}

// ---- pixels ----

int Texture::Width() const { return _body ? _body->_width : 0; }
int Texture::Height() const { return _body ? _body->_height : 0; }

PixelBox TextureBody::Decoded() const
{
    PixelBox box{_width, _height, {}};
    if (_pixels.empty() && (!_file.empty() || !_encoded.empty())) {
        const bool isRead = ReadPicture(_file.empty() ? _encoded : BytesOfFile(_file), box);
        if (!isRead || box._width != _width || box._height != _height) { // another picture may have taken its place
            LogError("{} is broken", _file);
            box = {_width, _height, std::vector<uint8_t>(size_t(_width) * _height * 4)};
        }
    } else if (_isCoverage) {
        box._rgba.assign(_pixels.size() * 4, 255);
        for (size_t i = 0; i < _pixels.size(); ++i)
            box._rgba[i * 4 + 3] = _pixels[i];
    } else
        box._rgba = _pixels;
    return box;
}

std::vector<uint8_t> Texture::Pixels() const
{
    if (!_body)
        return {};
    if (!_body->_isDrawn)
        return _body->Decoded()._rgba;
    Stage::DrawInto(*this);
    return Card::IsThere() ? Card::Now().Read(*_body) : _body->Decoded()._rgba;
}

void Texture::Change(int x, int y, int width, int height, const uint8_t* rgba)
{
    if (!_body)
        return;
    TextureBody& body = *_body;
    const int left = std::max(x, 0), low = std::max(y, 0);
    const int right = std::min(x + width, body._width), high = std::min(y + height, body._height);
    if (left >= right || low >= high)
        return;
    if (!body._isAlone || !body._file.empty() || !body._encoded.empty() || body._isCoverage) {
        if (body._pixels.empty() || body._isCoverage)
            body._pixels = body.Decoded()._rgba;
        body._file.clear();
        body._encoded.clear();
        body._forCard.Take();
        body._isUnderWay = false;
        body._isCoverage = false;
        body._isAlone = !body.IsLarge();
        body._emptyBelow = body._emptyAbove = 0;
        const bool hadParts = !std::exchange(body._parts, {}).empty();
        if ((!body._own || hadParts) && TexturesOnCard::Take(body))
            ++TexturesOnCard::_moved;
    }
    for (int row = low; row < high; ++row)
        std::memcpy(&body._pixels[(size_t(row) * body._width + left) * 4],
                    rgba + (size_t(row - y) * width + left - x) * 4, size_t(right - left) * 4);
    if (body._own)
        TexturesOnCard::SendPart(body, left, low, right, high);
    ++TexturesOnCard::_changes;
}

// ---- files ----

std::string Texture::Png() const
{
    return _body ? WritePng(_body->_width, _body->_height, Pixels().data()) : std::string();
}
std::string Texture::Jpeg(int quality) const
{
    return _body ? WriteJpeg(_body->_width, _body->_height, Pixels().data(), quality) : std::string();
}
bool Texture::Save(const std::string& path) const
{
    const std::string bytes = path.ends_with(".jpg") || path.ends_with(".jpeg") ? Jpeg() : Png();
    std::ofstream file(path, std::ios::binary);
    return !bytes.empty() && file.write(bytes.data(), bytes.size()).flush();
}

}
