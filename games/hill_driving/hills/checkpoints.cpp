#include "games/hill_driving/hills/checkpoints.h"
#include "games/hill_driving/shop/stored.h"

namespace hill_driving {

std::string Checkpoints::KeyOf(const Checkpoint& checkpoint, int road)
{
    return Stored::Numbered("c" + std::to_string(checkpoint._number), road);
}

Checkpoints::Checkpoints(int road) : _road(road)
{
    while (_reached < std::size(AllCheckpoints) && Stored::Is(KeyOf(AllCheckpoints[_reached], road)))
        ++_reached;
}

const Checkpoint* Checkpoints::Pass(float x)
{
    if (_reached == std::size(AllCheckpoints))
        return nullptr;
    const Checkpoint& next = AllCheckpoints[_reached];
    if (x < next._from || x >= next._until)
        return nullptr;
    ++_reached;
    GameStore::Set(KeyOf(next, _road), Stored::Yes);
    return &next;
}

}
