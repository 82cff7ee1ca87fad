#pragma once
#include "object.h"

namespace engine {

/// Keeps copies of an object for things that often appear and disappear, such as coins and bullets. Return() hides a
/// copy, and Take() uses it again.
class Pool {
public:
    enum class Next { Oldest, Latest }; // which of the returned copies Take() uses first

    explicit Pool(const Object* original = nullptr, Next next = Next::Latest) : _original(original), _next(next) {}
    Object& Take(Object* parent); // shows a hidden copy again, or makes a new copy if no hidden copy is left
    void Return(Object& object);
    size_t Waiting() const { return _waiting.size(); }

private:
    Ref<Object> _original;
    std::vector<Ref<Object>> _waiting;
    Next _next;
};

}
