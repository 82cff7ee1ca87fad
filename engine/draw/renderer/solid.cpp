#include "engine/draw/solid.h"
#include "engine/draw/camera.h"
#include "engine/draw/light.h"
#include "engine/draw/sky.h"
#include "solid_list.h"

namespace engine {

COMPONENT(Solid);
COMPONENT(Light);
COMPONENT(Sky);

void Sky::FindMistakes(std::vector<std::string>& mistakes) const
{
    const Camera* camera = Get<Camera>();
    if (!camera)
        mistakes.push_back("its object also needs Camera");
    else if (_hazeUntil > 0 && !camera->_hasPerspective)
        mistakes.push_back("haze needs a camera with perspective");
    if (_hazeFrom > 0 && _hazeUntil <= _hazeFrom)
        mistakes.push_back("\"hazeUntil\" must be greater than \"hazeFrom\"");
}

template <class T>
static void Change(T& member, const T& value)
{
    member = value;
    ++SolidList::_changes;
}

void Solid::SetMesh(const Mesh& mesh)
{
    _form = SolidForm::Own;
    Change(_mesh, mesh);
}
void Solid::SetForm(SolidForm form, Point3 size)
{
    _form = form;
    Change(_size, size);
}
void Solid::SetColour(Colour colour) { Change(_colour, colour); }
void Solid::SetOffset(Point offset) { Change(_offset, offset); }
void Solid::SetTexture(const Texture& texture) { Change(_texture, texture); }
void Solid::SetCastsShadow(bool casts) { Change(_castsShadow, casts); }
void Solid::SetPicture(Picture picture)
{
    _texture = {};
    Change(_picture, picture);
}

void Solid::SetMaterial(Material* material) { Change(_material, Ref<Material>(material)); }

Texture Solid::GetTexture() const
{
    if (_texture)
        return _texture;
    const Material* material = GetMaterial();
    return Texture::Of(_picture._file == Name() && material ? material->GetPicture() : _picture);
}

Mesh Solid::GetMesh() const
{
    const float radius = _size._x / 2, height = _size._y;
    switch (_form) {
    case SolidForm::Box: return Mesh::Box(_size, _round);
    case SolidForm::Ball: return Mesh::Ball(radius);
    case SolidForm::Cylinder: return Mesh::Cylinder(radius, height, _round);
    case SolidForm::Cone: return Mesh::Cone(radius, height);
    case SolidForm::Capsule: return Mesh::Capsule(radius, height);
    case SolidForm::Ring: return Mesh::Ring(radius, height);
    case SolidForm::Wedge: return Mesh::Wedge(_size);
    case SolidForm::Sheet: return Mesh::Sheet({_size._x, height});
    case SolidForm::Own: break;
    }
    return _mesh;
}

bool Solid::HitBy(const Ray& ray, Mesh::Hit& hit) const
{
    const Object& object = Owner();
    const Point3 from = object.ToLocal(ray._from), to = object.ToLocal(ray._from + ray._direction);
    if (!GetMesh().HitBy({from, to - from}, _bothSides, hit)) // not normalised, so that distances are the world's
        return false;
    const Matrix& place = object.WorldMatrix();
    const Point3 n = hit._normal, x = Cross(place._y, place._z), y = Cross(place._z, place._x),
                 z = Cross(place._x, place._y);
    hit._normal = Direction(x * n._x + y * n._y + z * n._z) * (Dot(x, place._x) < 0 ? -1.0f : 1.0f);
    return true;
}

}
