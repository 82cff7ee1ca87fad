#include "pool.h"
#include <algorithm>

namespace engine {

Object& Pool::Take(Object* parent)
{
    std::erase_if(_waiting, [](Ref<Object> o) { return !o; }); // drops copies that a change of scene has destroyed
    if (_waiting.empty())
        return Copy(*_original, parent);
    const auto taken = _next == Next::Oldest ? _waiting.begin() : _waiting.end() - 1;
    Object& o = **taken;
    _waiting.erase(taken);
    o.SetParent(parent, Keep::Local);
    o.Show();
    return o;
}

void Pool::Return(Object& object)
{
    if (std::find(_waiting.begin(), _waiting.end(), Ref<Object>(&object)) != _waiting.end())
        return;
    object.Hide();
    _waiting.push_back(&object);
}

}
