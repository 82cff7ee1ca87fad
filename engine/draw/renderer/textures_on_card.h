#pragma once
#include "texture_body.h"

namespace engine {

// The inside of the renderer. Components never include this.

/// All pictures on the graphics card. Needs an open window.
struct TexturesOnCard {
    // Prepare() and Send() bring a picture to the card, unless it is there already. A large picture that is shown small
    // needn't be sent in its full size: `unseen` is how many of its largest levels can be left out (see CardPlace).
    /// Begins to decode the picture in the background. This takes some frames.
    static void Prepare(const Texture& texture, int unseen = 0);
    static void Send(TextureBody& body, int unseen = 0); // sends it at once; if it isn't decoded yet, the frame waits
    static void SendPart(const TextureBody& body, int left, int low, int right, int high);
    static void Remove(TextureBody& body);
    /// Call this if the OpenGL context is lost. All pictures are sent again when they are drawn.
    static void CardIsGone();

    // These functions only return something, and change nothing.
    static bool IsReady(const TextureBody& body, int unseen = 0); // true if it can be sent without holding up a frame
    /// Returns three numbers for shaders. The texture coordinates of a texel are (column * x, (row - z) * y). z counts
    /// the transparent rows at the bottom of the picture that weren't sent to the card.
    static Point3 TexelOf(uint32_t texture); // 0: the atlas
    static size_t Bytes();                   // of all pictures that the card holds
    /// Like Bytes(), but if a new atlas has replaced an old one, this counts both, because the card had to hold both
    /// for a moment. After a call of MeasureAnew(), the old atlas isn't counted any more.
    static size_t MostBytes();

    /// Converts pixels to what the card needs. May be called on any thread.
    static std::vector<uint8_t> ForCard(const TextureBody& body, PixelBox pixels);
    static void MeasureAnew();

    static Atlas _atlas;
    static uint32_t _moved;   // counts how often pictures have got another place on the card
    static uint32_t _changes; // counts changes to the pixels of pictures that may be on the screen
    /// The number of the last frame in which Stage::Update() listed what to draw.
    static inline uint64_t _listed = 0;
};

}
