#include "textures_on_card.h"
#include "card.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/workers.h"
#include "frame_times.h"
#include "free_memory.h"
#include "mesh_body.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstring>
#include <numeric>
#include <unordered_set>
#include <utility>

namespace engine {

Atlas TexturesOnCard::_atlas;
uint32_t TexturesOnCard::_changes = 0;
uint32_t TexturesOnCard::_moved = 0;
static std::unordered_set<TextureBody*>& onCard = *new std::unordered_set<TextureBody*>;

// ---- pixels as the card takes them ----

static void Multiply(uint8_t* pixels, size_t count)
{
    for (uint8_t* p = pixels; count--; p += 4)
        if (const int alpha = p[3]; alpha != 255)
            for (int c = 0; c < 3; ++c)
                p[c] = (p[c] * alpha + 127) / 255;
}

/// Returns false for large pictures, such as pages and backdrops: the atlas would grow for them, and it seldom shrinks
/// again. Also returns false for pictures that change often, as a texture of their own is quicker to change.
static bool IsForAtlas(const TextureBody& body)
{
    return !body._source.IsChanging() && Atlas::Fits(body._width, body._height) && !body.IsLarge();
}

static std::vector<uint8_t> ForCard(PixelBox box, bool isForAtlas)
{
    Multiply(box._rgba.data(), box._rgba.size() / 4);
    return isForAtlas ? Atlas::Cell(box._width, box._height, box._rgba.data()) : std::move(box._rgba);
}

std::vector<uint8_t> TexturesOnCard::ForCard(const TextureBody& body, PixelBox pixels)
{
    return engine::ForCard(std::move(pixels), IsForAtlas(body));
}

/// The picture's pixels for the card. If it wasn't prepared, the frame waits until it is decoded.
static std::vector<uint8_t> HandOver(TextureBody& body)
{
    if (body._state == TextureBody::State::Decoded)
        return body._waiting.HandOver();
    const PictureSource& source = body._source;
    if (source._kind != PictureSource::Kind::Coverage)
        return TexturesOnCard::ForCard(body, source.Decoded(body._width, body._height));
    // This is a letter: white, with an opacity for each pixel. New letters may come in every frame, so they are
    // converted here, which is quicker than ForCard().
    std::vector<uint8_t> white(source._pixels.size() * 4);
    for (size_t i = 0; i < white.size(); ++i)
        white[i] = source._pixels[i / 4];
    return IsForAtlas(body) ? Atlas::Cell(body._width, body._height, white.data()) : white;
}

// ---- room ----

/// Forgets the picture's place on the card. If it is being decoded again, that goes on.
static void Forget(TextureBody& body)
{
    body._place = {};
    if (body._state == TextureBody::State::OnCard)
        body._state = TextureBody::State::Away;
}

static void FreeRoomOf(TextureBody& body)
{
    if (body._place.HasOwn())
        glDeleteTextures(1, &body._place._own);
    else
        TexturesOnCard::_atlas.GiveBack(body._place._spot);
    Forget(body);
}
void TexturesOnCard::Remove(TextureBody& body)
{
    if (!body._place.IsThere()) // a helper thread may drop its texture, but mustn't touch the list
        return;
    onCard.erase(&body);
    FreeRoomOf(body);
}

/// Removes pictures that nobody draws and that can be decoded again, to make room for others.
template <class Test>
static void RemoveIdle(Test test)
{
    std::erase_if(onCard, [&](TextureBody* body) {
        if (body->_shown || !body->_source.IsEncoded() || !test(*body))
            return false;
        FreeRoomOf(*body);
        return true;
    });
}
static void RemoveIdleFromAtlas()
{
    DropPackedPictures(
        [](const TextureBody& other) { return !other._place.HasOwn() && other._state != TextureBody::State::Decoded; });
    RemoveIdle([](const TextureBody& other) { return !other._place.HasOwn(); });
}

/// Pictures come and go, and leave gaps that fit no other: this closes them.
static void PackAtlas(int mostLayers)
{
    std::vector<Spot*> pictures;
    for (TextureBody* body : onCard)
        if (!body->_place.HasOwn())
            pictures.push_back(&body->_place._spot);
    const FrameTimesPause pause;
    TexturesOnCard::_moved += TexturesOnCard::_atlas.Pack(std::move(pictures), mostLayers);
}

/// The gaps may add up to enough room. Closing them moves everything, so it waits for the end of the frame.
static bool mustPack = false;
static uint64_t packedIn = 0; // a frame
static void PackGaps()
{
    if (!std::exchange(mustPack, false))
        return;
    packedIn = Time::FrameNumber();
    PackAtlas(TexturesOnCard::_atlas.LayerCount());
}
static const FramePart packing{Phase::Over, 1, &PackGaps};

static void MakeRoomInAtlas(const TextureBody& body)
{
    const Atlas& atlas = TexturesOnCard::_atlas;
    if (atlas.HasRoom(body._width, body._height))
        return;
    RemoveIdleFromAtlas();
    constexpr int Soon = 10; // in frames; more than 1, because not every frame is drawn
    const bool wasInVain = packedIn && Time::FrameNumber() <= packedIn + Soon;
    mustPack |= !atlas.HasRoom(body._width, body._height) && atlas.Filled() < 0.85f && !wasInVain;
}

static void Drop()
{
    // Another look at the same popup should find its pictures: the small ones stay while there is room.
    const bool isCrowded = TexturesOnCard::_atlas.LayerCount() > 2;
    DropPackedPictures([isCrowded](const TextureBody& body) {
        return isCrowded || body._place.HasOwn() || body._state == TextureBody::State::Decoded;
    });
    if (isCrowded)
        PackAtlas(TexturesOnCard::_atlas.LayerCount() - 1);
    if (Card::IsThere())
        Card::Now().FreeUnused();
    FreedMuch(); // when a screen ends, its sounds and objects are freed, too
}

static uint64_t endedIn = 0; // a frame; 0: none
void Texture::DropUnused()
{
    Drop();
    endedIn = Time::FrameNumber();
}
/// Frees the pictures of a screen that has ended, once a new screen is drawn. Until then, the pictures may still be in
/// use.
static void DropTheRest()
{
    if (!endedIn || TexturesOnCard::_listed <= endedIn)
        return;
    DropForms(endedIn);
    endedIn = 0;
    Drop();
}
static const FramePart dropping{Phase::Over, 0, &DropTheRest};

// ---- sending ----

/// Sends a changed rectangle of a picture to the card, for all levels of detail. The rectangle is first extended to
/// whole texels of the smallest level.
void TexturesOnCard::SendPart(const TextureBody& body, int left, int low, int right, int high)
{
    const CardPlace& place = body._place;
    const int grid = 1 << (place._levels - 1);
    const int x = left / grid * grid, y = low / grid * grid;
    const int width = std::min((right + grid - 1) / grid * grid, body._width) - x;
    const int height = std::min((high + grid - 1) / grid * grid, body._height) - y;
    std::vector<uint8_t> part(size_t(width) * height * 4);
    for (int row = 0; row < height; ++row)
        std::memcpy(&part[size_t(row) * width * 4], &body._source._pixels[(size_t(y + row) * body._width + x) * 4],
                    size_t(width) * 4);
    Multiply(part.data(), part.size() / 4);
    glBindTexture(GL_TEXTURE_2D_ARRAY, place._own);
    for (int level = 0; level < place._levels; ++level) {
        if (level > 0)
            Halve(part.data(), width >> (level - 1), height >> (level - 1), part.data());
        if (level >= place._leftOut)
            glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level - place._leftOut, x >> level, y >> level, 0, width >> level,
                            height >> level, 1, GL_RGBA, GL_UNSIGNED_BYTE, part.data());
    }
}

static bool IsOpaque(const std::vector<uint8_t>& rgba)
{
    uint8_t all = 255;
    for (size_t i = 3; i < rgba.size(); i += 4)
        all &= rgba[i];
    return all == 255;
}

/// Returns how many of the picture's largest levels the card doesn't get. Levels are left out if they are too large for
/// the card, if they would take more than a quarter of the room that is left, or if the picture is shown small.
static int LevelsToLeaveOut(const TextureBody& body)
{
    static const int largestSide = [] {
        GLint side = 0;
        glGetIntegerv(GL_MAX_TEXTURE_SIZE, &side);
        return side;
    }();
    const auto bytesOf = [](const TextureBody& one, int leftOut) {
        return int64_t(one._width) * one._height * 4 >> 2 * leftOut;
    };
    int64_t room = 256 << 20;
    for (const TextureBody* other : onCard)
        if (other != &body && other->_place.HasOwn())
            room -= bytesOf(*other, other->_place._leftOut);
    const int levels = body._place._levels;
    int leftOut = std::min(body._place._unseen, levels - 1);
    while (leftOut + 1 < levels &&
           (std::max(body._width, body._height) >> leftOut > largestSide || bytesOf(body, leftOut) > room / 4))
        ++leftOut;
    return leftOut;
}

static void LookAtParts(TextureBody& body, const std::vector<uint8_t>& rgba)
{
    CardPlace& place = body._place;
    place._parts = FindParts(body._width, body._height, rgba.data(), body._width);
    if (place._parts.empty()) // all of it is clear
        return;
    // Empty rows are left out in steps of 32, so that the smaller copies can leave out whole rows, too.
    constexpr int Grid = 32;
    int low = body._height, high = 0;
    for (const PicturePart& part : place._parts) {
        low = std::min(low, part._low);
        high = std::max(high, part._high);
    }
    place._emptyBelow = low / Grid * Grid;
    place._emptyAbove = (body._height - high) / Grid * Grid;
}

/// What a picture takes on the card outside the atlas.
static size_t OwnBytes(const TextureBody& body)
{
    const CardPlace& place = body._place;
    size_t bytes = 0;
    for (int level = place._leftOut; place._own && level < place._levels; ++level)
        bytes += size_t(std::max(body._width >> level, 1)) * std::max(body.RowsOnCard() >> level, 1) * 4;
    return bytes;
}

/// Removes large pictures that nobody shows, but only if they take much room: a game may soon come back to them.
static void MakeRoomFor(const TextureBody& large)
{
    constexpr size_t Room = 8 << 20; // bytes
    size_t all = 0;
    for (const TextureBody* body : onCard)
        all += OwnBytes(*body);
    if (all > Room)
        RemoveIdle([&](const TextureBody& other) { return other._place.HasOwn() && &other != &large; });
}

/// How many levels of detail the picture's own texture gets. A large picture is probably shown smaller. One that
/// changes in every frame does without smaller copies.
static int LevelsOf(const TextureBody& body)
{
    int levels = 1;
    if (body._source._kind == PictureSource::Kind::Drawn || (body._source.IsChanging() && !body.IsLarge()))
        return levels;
    while (std::max(body._width, body._height) >> levels > 64 && std::min(body._width, body._height) >> levels > 0)
        ++levels;
    return levels;
}

/// Makes the picture's own texture. If the picture has one already, this fills that texture again, because its OpenGL
/// name is still in the lists of what to draw.
static void MakeOwn(TextureBody& body)
{
    MakeRoomFor(body);
    CardPlace& place = body._place;
    const PictureSource& source = body._source;
    const std::vector<uint8_t>& made = source._pixels;
    const int levels = place._levels = LevelsOf(body);
    const bool isBlank = source._kind == PictureSource::Kind::Drawn && made.empty();
    const bool isAsSent = !made.empty() && source._kind != PictureSource::Kind::Coverage && IsOpaque(made);
    std::vector<uint8_t> forCard = isBlank || isAsSent ? std::vector<uint8_t>() : HandOver(body);
    const FrameTimesPause pause;
    // Other pictures may be painted on, so their transparent parts can change.
    if (levels > 1 && source.IsEncoded())
        LookAtParts(body, forCard);
    const int leftOut = place._leftOut = LevelsToLeaveOut(body);
    if (leftOut && isAsSent)
        forCard = made;
    for (int level = 0; level < leftOut; ++level)
        Halve(forCard.data(), body._width >> level, body._height >> level, forCard.data());
    const int width = body._width >> leftOut, height = body.RowsOnCard() >> leftOut;
    if (!place._own)
        glGenTextures(1, &place._own);
    place._spot = {0, 0, uint16_t(body._width), uint16_t(body._height), 0};
    glBindTexture(GL_TEXTURE_2D_ARRAY, place._own);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_LEVEL, levels - leftOut - 1);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    const uint8_t* pixels = isBlank ? nullptr : forCard.empty() ? made.data() : forCard.data();
    if (place._emptyBelow)
        pixels += size_t(place._emptyBelow >> leftOut) * width * 4;
    glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_RGBA8, width, height, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    if (levels - leftOut > 1)
        glGenerateMipmap(GL_TEXTURE_2D_ARRAY);
}

static void PutInAtlas(TextureBody& body)
{
    Atlas& atlas = TexturesOnCard::_atlas;
    CardPlace& place = body._place;
    const std::vector<uint8_t> cell = HandOver(body);
    if (body._source._kind != PictureSource::Kind::Coverage)
        place._parts = Atlas::PartsOf(body._width, body._height, cell);
    const FrameTimesPause pause;
    const auto put = [&] { return (place._spot = atlas.Put(body._width, body._height, cell))._layer >= 0; };
    if (put())
        return;
    RemoveIdleFromAtlas();
    while (!put())
        atlas.Grow();
}

// ---- bringing pictures to the card ----

void TexturesOnCard::Prepare(const Texture& texture, int unseen)
{
    TextureBody& body = *texture.Body();
    if (!body._source.IsEncoded() || body.IsOnCard(unseen) || body._state == TextureBody::State::Decoding)
        return;
    const bool isForAtlas = IsForAtlas(body);
    if (body._state == TextureBody::State::Decoded) {
        if (isForAtlas)
            MakeRoomInAtlas(body);
        return;
    }
    body._state = TextureBody::State::Decoding;
    Workers::Run([source = body._source, width = body._width, height = body._height,
                  isForAtlas] { return engine::ForCard(source.Decoded(width, height), isForAtlas); },
                 nullptr,
                 [texture](std::vector<uint8_t> forCard) {
                     // Meanwhile somebody may have needed it at once, or have painted on it.
                     if (texture.Body()->_state == TextureBody::State::Decoding)
                         texture.Body()->Keep(std::move(forCard));
                 });
}

bool TexturesOnCard::IsReady(const TextureBody& body, int unseen)
{
    if (!body._source.IsEncoded() || body.IsOnCard(unseen))
        return true;
    // If the atlas is full, it can grow. But while `mustPack` is set, the picture waits until the gaps are closed.
    return body._state == TextureBody::State::Decoded &&
           (!mustPack || !IsForAtlas(body) || _atlas.HasRoom(body._width, body._height));
}

void TexturesOnCard::Send(TextureBody& body, int unseen)
{
    if (body.IsOnCard(unseen))
        return;
    body._place._unseen = unseen;
    if (IsForAtlas(body))
        PutInAtlas(body);
    else
        MakeOwn(body);
    body._state = TextureBody::State::OnCard;
    onCard.insert(&body); // only now, or making room for it might remove it again
}

void TexturesOnCard::CardIsGone()
{
    for (TextureBody* body : onCard)
        Forget(*body);
    onCard.clear();
    _atlas.CardIsGone();
    ++_moved;
}

// ---- questions ----

Point3 TexturesOnCard::TexelOf(uint32_t texture)
{
    for (const TextureBody* body : onCard)
        if (texture && body->_place._own == texture)
            return {1 / float(body->_width), 1 / float(body->RowsOnCard()), float(body->_place._emptyBelow)};
    return {1 / float(_atlas.WidthNow()), 1 / float(Atlas::Height), 0};
}

size_t TexturesOnCard::Bytes()
{
    return std::accumulate(onCard.begin(), onCard.end(), _atlas.Bytes(),
                           [](size_t all, const TextureBody* body) { return all + OwnBytes(*body); });
}
size_t TexturesOnCard::MostBytes() { return Bytes() + _atlas._oldBytes; }
void TexturesOnCard::MeasureAnew() { _atlas._oldBytes = 0; }

}
