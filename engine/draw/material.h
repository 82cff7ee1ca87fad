#pragma once
#include "engine/scene/object.h"
#include "texture.h"

namespace engine {

/// Looks that several graphics or solids share: a data asset, `{ "use": "Games/jungle/Ink" }`. A change shows on all of
/// them at once.
class Material final : public Component {
public:
    Colour GetColour() const { return _colour; }
    void SetColour(Colour colour); // multiplied with the users' own
    Picture GetPicture() const { return _picture; }
    void SetPicture(Picture picture);
    void TakeLooks(const Material& other);

private:
    friend class FlatList;
    Colour _colour;
    Picture _picture;    // of solids and lines that have none of their own
    bool _plain = false; // everything seen takes the colour: a flash, a silhouette
    uint32_t _version = 1;
    DESCRIBE(Material, Component, _colour, _picture, _plain, SetColour, SetPicture)
};

}
