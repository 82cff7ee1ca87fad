#pragma once
#include "object.h"

namespace engine {

/// Copies of an object that come and go often, such as coins and bullets. A returned copy is hidden, and used again
/// later.
class Pool {
public:
    enum class Next { Oldest, Latest }; // which of the returned ones is taken first

    explicit Pool(const Object* original = nullptr, Next next = Next::Latest) : _original(original), _next(next) {}
    Object& Take(Object* parent); // shown already; a new copy if none is waiting
    void Return(Object& object);
    size_t Waiting() const { return _waiting.size(); }

private:
    Ref<Object> _original;
    std::vector<Ref<Object>> _waiting;
    Next _next;
};

}
