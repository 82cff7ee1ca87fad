#pragma once
#include "engine/scene/space.h"
#include <BulletCollision/BroadphaseCollision/btDbvt.h>
#include <algorithm>

namespace engine {

struct Box {
    Point3 _min, _max;
};

inline btVector3 ToBullet(Point3 p) { return {p._x, p._y, p._z}; }
inline Point3 FromBullet(const btVector3& p) { return {p.x(), p.y(), p.z()}; }

/// Finds boxes quickly. The tree is Bullet's, but the loops that search it are our own: they are twice as fast and
/// allocate nothing.
class Tree {
public:
    using Leaf = btDbvtNode*;
    Leaf Add(const Box& box, int id) { return _tree.insert(Volume(box), reinterpret_cast<void*>(intptr_t(id))); }
    void Move(Leaf leaf, const Box& box)
    {
        btDbvtVolume volume = Volume(box);
        _tree.update(leaf, volume);
    }
    void Remove(Leaf leaf) { _tree.remove(leaf); }
    void Tidy() { _tree.optimizeIncremental(10); }

    template <class F>
    void InBox(const Box& box, F found) const
    {
        const btDbvtNode* open[Deepest];
        int count = 0;
        if (_tree.m_root)
            open[count++] = _tree.m_root;
        while (count) {
            const btDbvtNode* node = open[--count];
            const btVector3 &min = node->volume.Mins(), &max = node->volume.Maxs();
            if (min.x() > box._max._x || max.x() < box._min._x || min.y() > box._max._y || max.y() < box._min._y ||
                min.z() > box._max._z || max.z() < box._min._z)
                continue;
            if (node->isleaf())
                found(Id(node));
            else if (count + 2 <= Deepest) {
                open[count++] = node->childs[0];
                open[count++] = node->childs[1];
            }
        }
    }

    /// Calls `found` for each box that a ray meets, roughly from near to far. `found` can change `length` to shorten
    /// the ray. To find what a moving ball or box meets, pass half its width, height and depth as `around`. For a plain
    /// ray, pass zeros.
    template <class F>
    void Along(Point3 from, Point3 direction, float& length, Point3 around, F found) const
    {
        struct Open {
            const btDbvtNode* _node;
            float _distance;
        } open[Deepest];
        int count = 0;
        const btVector3 start = ToBullet(from), wide = ToBullet(around);
        // avoids infinity, because 0 times infinity is NaN
        const auto inverse = [](float part) { return 1 / (std::fabs(part) < 1e-12f ? 1e-12f : part); };
        const btVector3 slope(inverse(direction._x), inverse(direction._y), inverse(direction._z));
        const auto enter = [&](const btDbvtNode* node) {
            const btVector3 a = (node->volume.Mins() - wide - start) * slope;
            const btVector3 b = (node->volume.Maxs() + wide - start) * slope;
            btVector3 in = a, out = a;
            in.setMin(b);
            out.setMax(b);
            const float distance = std::max({in.x(), in.y(), in.z(), 0.0f});
            return distance <= std::min({out.x(), out.y(), out.z()}) ? distance : 1e30f;
        };
        if (_tree.m_root)
            open[count++] = {_tree.m_root, enter(_tree.m_root)};
        while (count) {
            const Open next = open[--count];
            if (next._distance > length)
                continue;
            if (next._node->isleaf()) {
                found(Id(next._node));
                continue;
            }
            const float a = enter(next._node->childs[0]), b = enter(next._node->childs[1]);
            const int nearer = b < a;
            if (std::max(a, b) <= length && count < Deepest)
                open[count++] = {next._node->childs[!nearer], std::max(a, b)};
            if (std::min(a, b) <= length && count < Deepest)
                open[count++] = {next._node->childs[nearer], std::min(a, b)};
        }
    }

private:
    static constexpr int Deepest = 256;
    static int Id(const btDbvtNode* leaf) { return int(reinterpret_cast<intptr_t>(leaf->data)); }
    static btDbvtVolume Volume(const Box& box) { return btDbvtVolume::FromMM(ToBullet(box._min), ToBullet(box._max)); }
    btDbvt _tree;
};

}
