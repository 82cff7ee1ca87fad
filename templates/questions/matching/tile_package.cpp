#include "templates/questions/matching/tile_package.h"
#include "templates/questions/matching/maze.h"
#include <algorithm>

namespace matching {

COMPONENT(TilePackageProvider);

const TilePackage& TilePackageProvider::GetPackage()
{
    if (_randomPackage < 0)
        _randomPackage = Random::Whole(0, int(_packages.size()));
    return _packages.at(size_t(_randomPackage));
}

int TilePackageProvider::MostPairs() const
{
    int most = _packages.empty() ? 0 : Maze::MostPairs;
    for (const TilePackage& package : _packages)
        most = std::min({most, int(package._starterObject.size()), int(package._paintColors.size())});
    return most;
}

}
