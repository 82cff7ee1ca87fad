#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"

namespace matching {

/// The pictures of one kind of maze. Connectors are named by their open sides: left, top, right, bottom (TD: top,
/// down).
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

/// Chooses one of its packages when it is first asked, and stays with it.
class TilePackageProvider final : public Component {
public:
    const TilePackage& GetPackage();
    int MostPairs() const; // the largest number for which every package has frames and colours

private:
    std::vector<TilePackage> _packages;
    int _randomPackage = -1;

    DESCRIBE(TilePackageProvider, Component, _packages)
};

}
