#pragma once
#include "engine/scene/object.h"
#include "texture.h"

namespace engine {

/// A look that several graphics or solids share. It has a data file of its own, which they name:
/// `"material": { "use": "Games/jungle/Ink" }`. A change shows on all of them at once.
class Material final : public Component {
public:
    Colour GetColour() const { return _colour; }
    void SetColour(Colour colour); // multiplied with the own colour of whatever uses it
    Picture GetPicture() const { return _picture; }
    void SetPicture(Picture picture);
    void TakeLooks(const Material& other);

private:
    friend class FlatList;
    Colour _colour;
    Picture _picture;    // for solids and lines that have none of their own
    bool _plain = false; // paints everything visible in this colour: a flash, a silhouette
    uint32_t _version = 1;
    DESCRIBE(Material, Component, _colour, _picture, _plain, SetColour, SetPicture)
};

}
