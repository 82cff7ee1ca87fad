#include "life.h"
#include <stdexcept>
#include <vector>

namespace engine {

namespace {
Lives::Place noPlace{nullptr, 0};
std::vector<Lives::Place> places;
std::vector<uint32_t> freePlaces;
}
Lives::Place* Lives::_places = &noPlace;

LifeId Lives::Take(Living* target)
{
    uint32_t place;
    if (!freePlaces.empty()) {
        place = freePlaces.back();
        freePlaces.pop_back();
    } else {
        if (places.empty())
            places.push_back({nullptr, 0});
        place = places.size();
        places.push_back({nullptr, 1});
        _places = places.data();
    }
    _places[place]._target = target;
    return {place, _places[place]._use};
}

void Lives::End(LifeId id)
{
    Place& place = _places[id._place];
    if (id._place == 0 || place._use != id._use)
        return;
    place._target = nullptr;
    ++place._use;
    freePlaces.push_back(id._place);
}

uint32_t Lives::Count() { return places.size() - freePlaces.size(); }
uint32_t Lives::PlaceCount() { return places.size(); }

Living::Living() : _id(Lives::Take(this)) {}
Living::~Living() { Lives::End(_id); }
void ThrowUnset() { throw std::logic_error("a function was called that nobody has set"); }

}
