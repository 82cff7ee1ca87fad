#include "engine/draw/texture.h"
#include "card.h"
#include "engine/scene/log.h"
#include "free_memory.h"
#include "stage.h"
#include "textures_on_card.h"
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
    TexturesOnCard::Remove(*_body);
    if (_body->IsLarge())
        FreedMuch();
    delete _body;
}

// ---- waiting for the card ----

void WaitingPixels::Keep(std::vector<uint8_t> pixels)
{
    HandOver();
    _all += pixels.size();
    _pixels = std::move(pixels);
}
std::vector<uint8_t> WaitingPixels::HandOver()
{
    _all -= _pixels.size();
    return std::exchange(_pixels, {});
}
void TextureBody::Keep(std::vector<uint8_t> forCard)
{
    _waiting.Keep(std::move(forCard));
    _state = State::Decoded;
}

// ---- making ----

Texture TextureBody::Of(int width, int height, PictureSource source)
{
    constexpr uint8_t unknown[4]{};
    Texture texture = Texture::FromPixels(1, 1, unknown);
    TextureBody& body = *texture.Body();
    body._width = width;
    body._height = height;
    body._source = std::move(source);
    return texture;
}

Texture Texture::FromMemory(std::string_view bytes)
{
    PixelBox pixels;
    if (!ReadPicture(bytes, pixels))
        return {};
    const int width = pixels._width, height = pixels._height;
    Texture texture =
        TextureBody::Of(width, height, {._kind = PictureSource::Kind::Bytes, ._encoded = std::string(bytes)});
    // Keep the decoded pixels until the picture is drawn. If there is no room for them in memory, the picture is
    // decoded again then.
    std::vector<uint8_t> forCard = TexturesOnCard::ForCard(*texture.Body(), std::move(pixels));
    if (WaitingPixels::HaveRoomFor(forCard.size()))
        texture.Body()->Keep(std::move(forCard));
    return texture;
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
    body->_source._pixels.assign(rgba, rgba + size_t(width) * height * 4);
    return Texture(body);
}
Texture Texture::FromCoverage(int width, int height, const uint8_t* alpha)
{
    if (width <= 0 || height <= 0)
        return {};
    return TextureBody::Of(
        width, height, {._kind = PictureSource::Kind::Coverage, ._pixels = {alpha, alpha + size_t(width) * height}});
}

// ---- pixels ----

int Texture::Width() const { return _body ? _body->_width : 0; }
int Texture::Height() const { return _body ? _body->_height : 0; }

PixelBox PictureSource::Decoded(int width, int height) const
{
    PixelBox box{width, height, {}};
    if (IsEncoded()) {
        const bool isRead = ReadPicture(_kind == Kind::File ? BytesOfFile(_encoded) : _encoded, box);
        if (!isRead || box._width != width || box._height != height) { // the file may hold another picture by now
            LogError("{} is broken", _kind == Kind::File ? _encoded : "a picture");
            box = {width, height, std::vector<uint8_t>(size_t(width) * height * 4)};
        }
    } else if (_kind == Kind::Coverage) {
        box._rgba.assign(_pixels.size() * 4, 255);
        for (size_t i = 0; i < _pixels.size(); ++i)
            box._rgba[i * 4 + 3] = _pixels[i];
    } else {
        box._rgba = _pixels;
        // If a camera or a film draws the picture, there may be no pixels yet. The picture is transparent then.
        box._rgba.resize(size_t(width) * height * 4);
    }
    return box;
}

std::vector<uint8_t> Texture::Pixels() const
{
    if (!_body)
        return {};
    if (_body->_source._kind == PictureSource::Kind::Drawn) {
        Stage::DrawInto(*this);
        if (Card::IsThere())
            return Card::Now().Read(*_body);
    }
    return _body->_source.Decoded(_body->_width, _body->_height)._rgba;
}

void TextureBody::Become(PictureSource::Kind kind)
{
    if (_source._kind == kind)
        return;
    if (_source._pixels.empty() || _source._kind == PictureSource::Kind::Coverage)
        _source._pixels = _source.Decoded(_width, _height)._rgba;
    _source._encoded.clear();
    _source._kind = kind;
    _waiting.HandOver();
    _state = _place.IsThere() ? State::OnCard : State::Away;
    const bool canStay = _place.HasOwn() && _place._parts.empty() && kind == PictureSource::Kind::Painted;
    if (!_place.IsThere() || canStay)
        return;
    TexturesOnCard::Remove(*this);
    ++TexturesOnCard::_moved;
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
    body.Become(PictureSource::Kind::Painted);
    for (int row = low; row < high; ++row)
        std::memcpy(&body._source._pixels[(size_t(row) * body._width + left) * 4],
                    rgba + (size_t(row - y) * width + left - x) * 4, size_t(right - left) * 4);
    if (body._place.IsThere())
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
