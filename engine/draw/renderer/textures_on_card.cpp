#include "card.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/workers.h"
#include "frame_times.h"
#include "free_memory.h"
#include "mesh_body.h"
#include "texture_body.h"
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

void WaitingPixels::Keep(std::vector<uint8_t> pixels)
{
    Take();
    _all += pixels.size();
    _pixels = std::move(pixels);
}

void WaitingPixels::KeepIfThereIsRoom(std::vector<uint8_t> pixels)
{
    if (_all + pixels.size() <= Room)
        Keep(std::move(pixels));
}

std::vector<uint8_t> WaitingPixels::Take()
{
    _all -= _pixels.size();
    return std::exchange(_pixels, {});
}

/// Pages and backdrops would make the atlas grow, and it never shrinks.
static bool IsForAtlas(const TextureBody& body)
{
    return !body._isAlone && Atlas::Takes(body._width, body._height) && !body.IsLarge();
}

/// As the card takes it.
static std::vector<uint8_t> ForCard(PixelBox box, bool isForAtlas)
{
    Multiply(box._rgba.data(), box._rgba.size() / 4);
    return isForAtlas ? Atlas::Cell(box._width, box._height, box._rgba.data()) : std::move(box._rgba);
}

std::vector<uint8_t> TexturesOnCard::Prepared(const TextureBody& body, PixelBox pixels)
{
    return ForCard(std::move(pixels), IsForAtlas(body));
}

// ---- room ----

static void FreeRoomOf(TextureBody& body)
{
    if (body._own)
        glDeleteTextures(1, &body._own);
    else
        TexturesOnCard::_atlas.GiveBack(std::exchange(body._spot, {}));
    body._own = 0;
}
bool TexturesOnCard::Take(TextureBody& body)
{
    const bool wasThere = onCard.erase(&body);
    if (wasThere)
        FreeRoomOf(body);
    return wasThere;
}

/// Those that can be decoded again make room for others while nobody draws them.
template <class Test>
static void TakeUnseenFromCard(Test test)
{
    std::erase_if(onCard, [&](TextureBody* body) {
        const bool comesBack =
            !body->_isDrawn && body->_pixels.empty() && !(body->_file.empty() && body->_encoded.empty());
        if (body->_shown || !comesBack || !test(*body))
            return false;
        FreeRoomOf(*body);
        return true;
    });
}

/// Pictures come and go, and leave gaps that fit no other.
static void PackAtlas(int mostLayers)
{
    std::vector<Spot*> pictures;
    for (TextureBody* body : onCard)
        if (!body->_own)
            pictures.push_back(&body->_spot);
    const CardsTime time;
    TexturesOnCard::_moved += TexturesOnCard::_atlas.Pack(std::move(pictures), mostLayers);
}

/// Those gaps may add up to enough room. Everything moves then, so that waits for the end of the frame.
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

static void Drop()
{
    // Another look at the same popup should find its pictures: the small ones stay while there is room.
    const bool isCrowded = TexturesOnCard::_atlas.LayerCount() > 2;
    DropPackedPictures(
        [isCrowded](const TextureBody& body) { return isCrowded || body._own || !body._forCard.IsEmpty(); });
    if (isCrowded)
        PackAtlas(TexturesOnCard::_atlas.LayerCount() - 1);
    if (Card::IsThere())
        Card::Now().FreeUnused();
    FreedMuch(); // a screen ends, with its sounds and objects
}

static uint64_t endedIn = 0; // a frame; 0: none
void Texture::DropUnused()
{
    Drop();
    endedIn = Time::FrameNumber();
}
/// While a screen ends it still holds its pictures, and so does what was drawn last.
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

/// Into all levels. The part grows to whole texels of the smallest one.
void TexturesOnCard::SendPart(const TextureBody& body, int left, int low, int right, int high)
{
    const int grid = 1 << (body._levels - 1);
    const int x = left / grid * grid, y = low / grid * grid;
    const int width = std::min((right + grid - 1) / grid * grid, body._width) - x;
    const int height = std::min((high + grid - 1) / grid * grid, body._height) - y;
    std::vector<uint8_t> part(size_t(width) * height * 4);
    for (int row = 0; row < height; ++row)
        std::memcpy(&part[size_t(row) * width * 4], &body._pixels[(size_t(y + row) * body._width + x) * 4],
                    size_t(width) * 4);
    Multiply(part.data(), part.size() / 4);
    glBindTexture(GL_TEXTURE_2D_ARRAY, body._own);
    for (int level = 0; level < body._levels; ++level) {
        if (level > 0)
            Halve(part.data(), width >> (level - 1), height >> (level - 1), part.data());
        if (level >= body._leftOut)
            glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level - body._leftOut, x >> level, y >> level, 0, width >> level,
                            height >> level, 1, GL_RGBA, GL_UNSIGNED_BYTE, part.data());
    }
}

static std::vector<uint8_t> TakeForCard(TextureBody& body)
{
    if (!body._forCard.IsEmpty())
        return body._forCard.Take();
    if (!body._isCoverage)
        return ForCard(body.Decoded(), IsForAtlas(body));
    std::vector<uint8_t> white(body._pixels.size() * 4); // letters come in every frame
    for (size_t i = 0; i < white.size(); ++i)
        white[i] = body._pixels[i / 4];
    return IsForAtlas(body) ? Atlas::Cell(body._width, body._height, white.data()) : white;
}

static void TakeUnseenFromAtlas()
{
    DropPackedPictures([](const TextureBody& other) { return !other._own && other._forCard.IsEmpty(); });
    TakeUnseenFromCard([](const TextureBody& other) { return !other._own; });
}

/// No: there will be in the next frame.
static bool HasRoom(const TextureBody& body)
{
    const Atlas& atlas = TexturesOnCard::_atlas;
    if (!IsForAtlas(body) || atlas.HasRoom(body._width, body._height))
        return true;
    TakeUnseenFromAtlas();
    constexpr int Soon = 10; // frames, not all of which are drawn
    const bool wasInVain = packedIn && Time::FrameNumber() <= packedIn + Soon;
    mustPack |= !atlas.HasRoom(body._width, body._height) && atlas.Filled() < 0.85f && !wasInVain;
    return !mustPack;
}

bool TexturesOnCard::IsReady(const Texture& texture, int unseen)
{
    TextureBody& body = *texture.Body();
    const bool mustDecode = body._pixels.empty() && !(body._file.empty() && body._encoded.empty());
    if (!mustDecode || (onCard.contains(&body) && unseen >= body._unseen))
        return true;
    if (!body._forCard.IsEmpty())
        return HasRoom(body);
    if (std::exchange(body._isUnderWay, true))
        return false;
    TextureBody source;
    source._width = body._width;
    source._height = body._height;
    source._file = body._file;
    source._encoded = body._encoded;
    const bool isForAtlas = IsForAtlas(body);
    Workers::Run([source, isForAtlas] { return ForCard(source.Decoded(), isForAtlas); }, nullptr,
                 [texture](std::vector<uint8_t> forCard) {
                     TextureBody& body = *texture.Body();
                     if (std::exchange(body._isUnderWay, false))
                         body._forCard.Keep(std::move(forCard));
                 });
    return false;
}

static bool IsOpaque(const std::vector<uint8_t>& rgba)
{
    uint8_t all = 255;
    for (size_t i = 3; i < rgba.size(); i += 4)
        all &= rgba[i];
    return all == 255;
}

/// A page may ask for more large pictures than a tablet can hold, and for one that is wider than its card can draw.
/// Then the card gets them at half their size, or less. Each may take a quarter of the room that is left.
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
        if (other != &body && other->_own)
            room -= bytesOf(*other, other->_leftOut);
    int leftOut = std::min(body._unseen, body._levels - 1);
    while (leftOut + 1 < body._levels &&
           (std::max(body._width, body._height) >> leftOut > largestSide || bytesOf(body, leftOut) > room / 4))
        ++leftOut;
    return leftOut;
}

static void LookAtParts(TextureBody& body, const std::vector<uint8_t>& rgba)
{
    body._parts = FindParts(body._width, body._height, rgba.data(), body._width);
    if (body._parts.empty()) // all of it is clear
        return;
    constexpr int Grid = 32; // so that the smaller copies begin with the same row
    int low = body._height, high = 0;
    for (const PicturePart& part : body._parts) {
        low = std::min(low, part._low);
        high = std::max(high, part._high);
    }
    body._emptyBelow = low / Grid * Grid;
    body._emptyAbove = (body._height - high) / Grid * Grid;
}

/// On the card, beside the atlas.
static size_t OwnBytes(const TextureBody& body)
{
    size_t bytes = 0;
    for (int level = body._leftOut; body._own && level < body._levels; ++level)
        bytes += size_t(std::max(body._width >> level, 1)) * std::max(body.RowsOnCard() >> level, 1) * 4;
    return bytes;
}

/// Large ones that nobody shows stay while there is room: a game may soon come back to them.
static void MakeRoomFor(const TextureBody& large)
{
    constexpr size_t Room = 8 << 20; // bytes
    size_t all = 0;
    for (const TextureBody* body : onCard)
        all += OwnBytes(*body);
    if (all > Room)
        TakeUnseenFromCard([&](const TextureBody& other) { return other._own && &other != &large; });
}

/// Also anew under the same name, which others draw with.
static void MakeOwn(TextureBody& body)
{
    MakeRoomFor(body);
    int& levels = body._levels = 1;
    if (!body._isAlone) // a large one, which is probably shown smaller
        while (std::max(body._width, body._height) >> levels > 64 && std::min(body._width, body._height) >> levels > 0)
            ++levels;
    const bool isBlank = body._isDrawn && body._pixels.empty();
    const bool isAsSent = !body._pixels.empty() && !body._isCoverage && IsOpaque(body._pixels);
    std::vector<uint8_t> forCard = isBlank || isAsSent ? std::vector<uint8_t>() : TakeForCard(body);
    const CardsTime time;
    if (levels > 1 && body._pixels.empty()) // else somebody may paint on it
        LookAtParts(body, forCard);
    const int leftOut = body._leftOut = LevelsToLeaveOut(body);
    if (leftOut && isAsSent)
        forCard = body._pixels;
    for (int level = 0; level < leftOut; ++level)
        Halve(forCard.data(), body._width >> level, body._height >> level, forCard.data());
    const int width = body._width >> leftOut, height = body.RowsOnCard() >> leftOut;
    if (!body._own)
        glGenTextures(1, &body._own);
    glBindTexture(GL_TEXTURE_2D_ARRAY, body._own);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_LEVEL, levels - leftOut - 1);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    const uint8_t* pixels = isBlank ? nullptr : forCard.empty() ? body._pixels.data() : forCard.data();
    if (body._emptyBelow)
        pixels += size_t(body._emptyBelow >> leftOut) * width * 4;
    glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_RGBA8, width, height, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    if (levels - leftOut > 1)
        glGenerateMipmap(GL_TEXTURE_2D_ARRAY);
}

static void PutInAtlas(TextureBody& body)
{
    Atlas& atlas = TexturesOnCard::_atlas;
    const std::vector<uint8_t> cell = TakeForCard(body);
    if (!body._isCoverage)
        body._parts = Atlas::PartsOf(body._width, body._height, cell);
    const CardsTime time;
    const auto put = [&] { return (body._spot = atlas.Put(body._width, body._height, cell))._layer >= 0; };
    if (put())
        return;
    TakeUnseenFromAtlas();
    while (!put())
        atlas.Grow();
}

Spot TexturesOnCard::Use(TextureBody& body, uint32_t& texture, int unseen)
{
    if (!onCard.contains(&body) || unseen < body._unseen) {
        body._unseen = unseen;
        body._isUnderWay = false; // a worker that is still at it comes too late
        if (!IsForAtlas(body))
            MakeOwn(body);
        else
            PutInAtlas(body);
        if (!body._encoded.empty())
            body._pixels = std::vector<uint8_t>();
        onCard.insert(&body); // only now: who makes room for it would take it off again
    }
    texture = body._own;
    return body._own ? Spot{0, 0, uint16_t(body._width), uint16_t(body._height), 0} : body._spot;
}

Point3 TexturesOnCard::TexelOf(uint32_t texture)
{
    for (const TextureBody* body : onCard)
        if (texture && body->_own == texture)
            return {1 / float(body->_width), 1 / float(body->RowsOnCard()), float(body->_emptyBelow)};
    return {1 / float(_atlas.WidthNow()), 1 / float(Atlas::Height), 0};
}

size_t TexturesOnCard::Bytes()
{
    return std::accumulate(onCard.begin(), onCard.end(), _atlas.Bytes(),
                           [](size_t all, const TextureBody* body) { return all + OwnBytes(*body); });
}
size_t TexturesOnCard::TakeMostBytes()
{
    const size_t bytes = Bytes();
    return bytes + std::exchange(_atlas._oldBytes, 0);
}

void TexturesOnCard::CardIsGone()
{
    for (TextureBody* body : onCard)
        body->_own = 0;
    onCard.clear();
    _atlas.CardIsGone();
    ++_moved;
}

}
