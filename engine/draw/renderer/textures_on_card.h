#pragma once
#include "texture_body.h"

namespace engine {

// The inside of the renderer. Components never include this.

/// All pictures on the graphics card. Only while a window is open.
struct TexturesOnCard {
    // The steps of a picture's way. What is done already isn't done again. Without its `unseen` largest levels it is
    // large enough for its place on the screen.
    static void Prepare(const Texture& texture, int unseen = 0); // for who can wait some frames until it is ready
    static void Send(TextureBody& body, int unseen = 0);         // at once: what isn't ready holds up the frame
    static void SendPart(const TextureBody& body, int left, int low, int right, int high);
    static void Remove(TextureBody& body);
    static void CardIsGone(); // with the GL context: all are sent again when they are drawn

    // Questions, which change nothing.
    static bool IsReady(const TextureBody& body, int unseen = 0); // can it be sent without holding up a frame?
    /// What a program multiplies a picture's texels with, after it has taken the third one from their height.
    static Point3 TexelOf(uint32_t texture); // 0: the atlas
    static size_t Bytes();                   // that the card holds
    static size_t MostBytes();               // since MeasureAnew(): for a moment it holds the old atlas, too

    static std::vector<uint8_t> ForCard(const TextureBody& body, PixelBox pixels); // as it takes them; on any thread
    static void MeasureAnew();

    static Atlas _atlas;
    static uint32_t _moved;             // raised when a picture on the card got another place
    static uint32_t _changes;           // raised when pixels changed that may be on the screen
    static inline uint64_t _listed = 0; // the frame in which it was last seen what is drawn, and so held
};

}
