#pragma once
#include "engine/scene/object.h"
#include "material.h"
#include "mesh.h"
#include "texture.h"

namespace engine {

enum class SolidForm : uint8_t { Box, Ball, Cylinder, Cone, Capsule, Ring, Wedge, Sheet, Own };
DESCRIBE_ENUM(SolidForm, Box, Ball, Cylinder, Cone, Capsule, Ring, Wedge, Sheet, Own)

/// A coloured body among others, lit by the sun. Models are built from several. Solids are drawn before flat things of
/// the same camera and hide what lies behind them.
class Solid final : public Component {
public:
    void SetMesh(const Mesh& mesh); // a form of its own
    Mesh GetMesh() const;

    // Only for this one; what it was made from keeps its looks.
    Colour GetColour() const { return _colour; }
    void SetColour(Colour colour);
    void SetPicture(Picture picture);
    void SetTexture(const Texture& texture); // one that isn't packed
    Texture GetTexture() const;
    Material* GetMaterial() const { return _material.Get(); }
    void SetMaterial(Material* material); // shared with others: picture and colour
    void SetOffset(Point offset);         // the picture moves over the surface: parts of it, 1 is once around
    void SetForm(SolidForm form, Point3 size);

    /// Where a ray of the world meets it; the hit's normal is the world's too.
    bool HitBy(const Ray& ray, Mesh::Hit& hit) const;

    void SetCastsShadow(bool casts);

private:
    friend class SolidList;
    SolidForm _form = SolidForm::Box;
    Point3 _size{1, 1, 1}; // Ball: the first; Cylinder, Cone, Capsule: width and height; Ring: width and thickness
    float _round = 0;      // radius of the edges of boxes and cylinders
    Colour _colour;        // with opacity
    Ref<Material> _material;
    Picture _picture;     // lies on white, and the colour over both
    bool _cutOut = false; // where the picture is clear, there is nothing: leaves, nets
    Point _repeat{1, 1}, _offset;
    float _shine = 0; // 1: a polished ball
    bool _castsShadow = true;
    bool _bothSides = false; // also seen from behind its faces
    bool _isLit = true;
    Mesh _mesh;
    Texture _texture;
    DESCRIBE(Solid, Component, _form, _size, _round, _colour, _material, _picture, _cutOut, _repeat, _offset, _shine,
             _castsShadow, _bothSides, _isLit, SetColour, SetPicture)
};

}
