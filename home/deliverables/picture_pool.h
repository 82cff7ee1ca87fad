#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include <deque>
#include <unordered_map>

namespace engine {
class Image;
}

/// Keeps the latest pictures of a long list whose cells are reused, so that they show at once while the child scrolls.
class PicturePool final : public Component {
public:
    void Show(Image& image, const std::string& address); // shows a placeholder until the picture has arrived

private:
    void Keep(const std::string& address, const Texture& picture);

    static constexpr size_t Capacity = 100;
    std::deque<std::pair<std::string, Texture>> _pictures; // by address, the oldest first
    std::unordered_map<const Image*, std::string> _wanted; // what each cell is to show now

    DESCRIBE(PicturePool, Component)
};
