#pragma once
#include "engine/scene/object.h"
#include "texture.h"

namespace engine {

/// A colour and a picture that several graphics or solids share. If the material changes, all of them change. A
/// material has a data file of its own, such as assets/Gallery/Ink.json. Other data files use it in their
/// graphics and solids: `"material": { "use": "Gallery/Ink" }`.
class Material final : public Component {
public:
    Colour GetColour() const { return _colour; }
    void SetColour(Colour colour); // multiplied with the colour of each graphic or solid
    Picture GetPicture() const { return _picture; }
    void SetPicture(Picture picture);
    void TakeLooks(const Material& other);

private:
    friend class FlatList;
    Colour _colour;
    Picture _picture;    // for solids and lines that have none of their own
    bool _plain = false; // paints everything in this one colour, for a flash or a silhouette
    uint32_t _version = 1;
    DESCRIBE(Material, Component, _colour, _picture, _plain, SetColour, SetPicture)
};

}
