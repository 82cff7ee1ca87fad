#pragma once
#include "texture_body.h"

namespace engine {

// The inside of the renderer. Components never include this.

/// All pictures on the graphics card. Needs an open window.
struct TexturesOnCard {
    // The steps of a picture's way to the card. Steps that are done already aren't repeated. `unseen`: how many of the
    // picture's largest levels aren't needed for its place on the screen.
    static void Prepare(const Texture& texture, int unseen = 0); // decodes it in the background, within some frames
    static void Send(TextureBody& body, int unseen = 0);         // at once: the frame waits for what isn't ready
    static void SendPart(const TextureBody& body, int left, int low, int right, int high);
    static void Remove(TextureBody& body);
    static void CardIsGone(); // the GL context is gone: all are sent again when they are drawn

    // Questions, which change nothing.
    static bool IsReady(const TextureBody& body, int unseen = 0); // can it be sent without holding up a frame?
    /// Returns what shaders need to turn a texel's column and row into texture coordinates: they subtract z from the
    /// row, then multiply the column by x and the row by y.
    static Point3 TexelOf(uint32_t texture); // 0: the atlas
    static size_t Bytes();                   // of all pictures that the card holds
    static size_t MostBytes();               // the most since MeasureAnew(): while the atlas grows, there are two of it

    static std::vector<uint8_t> ForCard(const TextureBody& body, PixelBox pixels); // pixels for the card; on any thread
    static void MeasureAnew();

    static Atlas _atlas;
    static uint32_t _moved;             // raised when a picture on the card got another place
    static uint32_t _changes;           // raised when pixels changed that may be on the screen
    static inline uint64_t _listed = 0; // the last frame in which the lists of what is drawn were renewed
};

}
