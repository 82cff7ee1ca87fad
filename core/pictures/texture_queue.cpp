#include "texture_queue.h"
#include "engine/scene/log.h"
#include <algorithm>

void TextureQueue::Enqueue(const std::string& id, engine::Texture texture)
{
    constexpr size_t DequeRatio = 5;
    if (const auto held = _byId.find(id); held != _byId.end()) {
        _queue.erase(held->second);
        _byId.erase(held);
    }
    if (_queue.size() >= _capacity)
        Dequeue(std::max<size_t>(1, _queue.size() / DequeRatio));
    _queue.push_front({id, std::move(texture)});
    _byId[id] = _queue.begin();
}

void TextureQueue::SetHighPriority(const std::string& id)
{
    if (const auto held = _byId.find(id); held != _byId.end())
        _queue.splice(_queue.begin(), _queue, held->second);
}

engine::Texture TextureQueue::Find(const std::string& id)
{
    const auto held = _byId.find(id);
    if (held == _byId.end())
        return {};
    SetHighPriority(id);
    return held->second->_texture;
}

void TextureQueue::Dequeue(size_t count)
{
    engine::Log("ImageBuffer - Dequeuing > {}", count);
    for (; count && !_queue.empty(); --count) {
        _byId.erase(_queue.back()._id);
        _queue.pop_back();
    }
}
