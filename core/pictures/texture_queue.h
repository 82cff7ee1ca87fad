#pragma once
#include "engine/draw/texture.h"
#include <list>
#include <string>
#include <unordered_map>

/// Keeps textures by name, up to its capacity. When it is full, it drops a fifth of them: those unused for longest.
class TextureQueue {
public:
    explicit TextureQueue(size_t capacity) : _capacity(capacity) {}

    void Enqueue(const std::string& id, engine::Texture texture);
    engine::Texture Find(const std::string& id); // counts as a use; returns an empty texture for an unknown name
    void SetHighPriority(const std::string& id); // marks the texture as just used, so that it is dropped last
    void Dequeue(size_t count = 1);              // drops those unused for longest
    size_t Size() const { return _queue.size(); }

private:
    struct Entry {
        std::string _id;
        engine::Texture _texture;
    };
    size_t _capacity;
    std::list<Entry> _queue; // the latest used first
    std::unordered_map<std::string, std::list<Entry>::iterator> _byId;
};
