#pragma once
#include "texture_body.h"

namespace engine {

// The inside of the renderer. Components never include this.

/// All pictures on the graphics card. Needs an open window.
struct TexturesOnCard {
    // These functions bring a picture to the card. If a step is done already, it isn't repeated. `unseen` is how many
    // of the picture's largest levels aren't needed, because it is small on the screen.
    /// Begins to decode the picture in the background. This takes some frames.
    static void Prepare(const Texture& texture, int unseen = 0);
    static void Send(TextureBody& body, int unseen = 0); // sends it at once; if it isn't decoded yet, the frame waits
    static void SendPart(const TextureBody& body, int left, int low, int right, int high);
    static void Remove(TextureBody& body);
    /// Call this if the OpenGL context is lost. All pictures are sent again when they are drawn.
    static void CardIsGone();

    // These functions only return something, and change nothing.
    static bool IsReady(const TextureBody& body, int unseen = 0); // true if it can be sent without holding up a frame
    /// Returns the x, y and z with which shaders calculate the texture coordinates of a texel:
    /// (column * x, (row - z) * y). z is the number of transparent rows at the bottom that the card doesn't have.
    static Point3 TexelOf(uint32_t texture); // 0: the atlas
    static size_t Bytes();                   // of all pictures that the card holds
    /// The most bytes since MeasureAnew(). While the atlas grows, the card holds both the old and the new one.
    static size_t MostBytes();

    /// Converts pixels to what the card needs. May be called on any thread.
    static std::vector<uint8_t> ForCard(const TextureBody& body, PixelBox pixels);
    static void MeasureAnew();

    static Atlas _atlas;
    static uint32_t _moved;   // raised when a picture on the card gets another place
    static uint32_t _changes; // raised when pixels change that may be on the screen
    /// The last frame in which the lists of what is drawn were made anew.
    static inline uint64_t _listed = 0;
};

}
