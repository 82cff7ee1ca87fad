#pragma once
#include "engine/scene/object.h"
#include "material.h"
#include "mesh.h"
#include "texture.h"

namespace engine {

enum class SolidForm : uint8_t { Box, Ball, Cylinder, Cone, Capsule, Ring, Wedge, Sheet, Own };
DESCRIBE_ENUM(SolidForm, Box, Ball, Cylinder, Cone, Capsule, Ring, Wedge, Sheet, Own)

/// A coloured three-dimensional body, lit by the sun (light.h). A model consists of several solids. A camera draws its
/// solids before its flat graphics, and solids hide the graphics behind them.
class Solid final : public Component {
public:
    void SetMesh(const Mesh& mesh); // the solid shows this mesh instead of a simple SolidForm
    Mesh GetMesh() const;

    // These functions change only this solid: others that were made from the same data keep their looks.
    Colour GetColour() const { return _colour; }
    void SetColour(Colour colour);
    void SetPicture(Picture picture);
    void SetTexture(const Texture& texture); // for a picture that isn't one of the app's own files
    Texture GetTexture() const;
    Material* GetMaterial() const { return _material.Get(); }
    void SetMaterial(Material* material); // a colour and a picture that several solids can share
    void SetOffset(Point offset);         // moves the picture over the surface; 1 moves it once around
    void SetForm(SolidForm form, Point3 size);

    /// Finds where a ray in world space meets the solid. The hit's normal is in world space, too.
    bool HitBy(const Ray& ray, Mesh::Hit& hit) const;

    void SetCastsShadow(bool casts);

private:
    friend class SolidList;
    SolidForm _form = SolidForm::Box;
    Point3 _size{1, 1, 1}; // Ball: only x; Cylinder, Cone, Capsule: width and height; Ring: width and thickness
    float _round = 0;      // radius of the edges of boxes and cylinders
    Colour _colour;        // an opacity below 1 makes the solid translucent
    Ref<Material> _material;
    /// The picture on the surface. Its colours are multiplied by _colour. Where the picture is transparent, only
    /// _colour can be seen, or a hole if _cutOut is true.
    Picture _picture;
    bool _cutOut = false; // the solid has holes where the picture is transparent, for nets and leaves
    Point _repeat{1, 1}, _offset;
    float _shine = 0; // 1: shines like a polished ball
    bool _castsShadow = true;
    bool _bothSides = false; // the surface can also be seen from behind
    bool _isLit = true;
    Mesh _mesh;
    Texture _texture;
    DESCRIBE(Solid, Component, _form, _size, _round, _colour, _material, _picture, _cutOut, _repeat, _offset, _shine,
             _castsShadow, _bothSides, _isLit, SetColour, SetPicture)
};

}
