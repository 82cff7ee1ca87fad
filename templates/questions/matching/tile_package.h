#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"

namespace matching {

/// The pictures for one design of the maze. Connectors are the tiles of a path. The letters in their names tell which
/// sides are open: L left, T top, R right, B or D bottom.
struct TilePackage {
    Colour _ground;
    Picture _startSprite, _endSprite;
    Picture _connectorLR, _connectorTD, _connectorLT, _connectorLTR, _connectorLTB, _connectorLB, _connectorRB,
        _connectorRT, _connectorRTB, _connectorLBR, _connectorLTRB;
    std::vector<Picture> _starterObject; // the frames of the items, one for each pair
    std::vector<Colour> _paintColors;    // the colours of the lines, one for each pair
    std::vector<Picture> oneByOneDecor, oneByTwoDecor, twoByOneDecor, twoByTwoDecor;

    DESCRIBE_RECORD(TilePackage, _ground, _startSprite, _endSprite, _connectorLR, _connectorTD, _connectorLT,
                    _connectorLTR, _connectorLTB, _connectorLB, _connectorRB, _connectorRT, _connectorRTB,
                    _connectorLBR, _connectorLTRB, _starterObject, _paintColors, oneByOneDecor, oneByTwoDecor,
                    twoByOneDecor, twoByTwoDecor)
};

/// Chooses one of several designs at random. After the first call, GetPackage() always returns the same design.
class TilePackageProvider final : public Component {
public:
    const TilePackage& GetPackage();
    int MostPairs() const; // returns the largest number of pairs for which all designs have enough frames and colours

private:
    std::vector<TilePackage> _packages;
    int _randomPackage = -1;

    DESCRIBE(TilePackageProvider, Component, _packages)
};

}
