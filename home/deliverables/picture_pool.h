#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include <deque>
#include <unordered_map>

namespace engine {
class Image;
}

/// Keeps the latest pictures of a long list. While the child scrolls, the list reuses its cells, and the pictures kept
/// here appear in them at once.
class PicturePool final : public Component {
public:
    void Show(Image& image, const std::string& address); // shows a placeholder until the picture has arrived

private:
    void Keep(const std::string& address, const Texture& picture);

    static constexpr size_t Capacity = 100;
    std::deque<std::pair<std::string, Texture>> _pictures; // each with its address; the oldest comes first
    std::unordered_map<const Image*, std::string> _wanted; // the address of the picture that each image should show now

    DESCRIBE(PicturePool, Component)
};
