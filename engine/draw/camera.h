#pragma once
#include "engine/scene/object.h"
#include "engine/scene/space.h"
#include "texture.h"
#include <memory>

namespace engine {

struct View;
struct SeenWorld;

struct Ray {
    Point3 _from, _direction; // length 1
    Point3 At(float distance) const { return _from + _direction * distance; }
};

/// Shows the world on the screen or in a picture, seen along the object's z axis. Several draw by their objects'
/// `order`, the highest last. Places on the screen are units from its lower left corner.
class Camera final : public Component {
public:
    Camera();
    ~Camera() override;
    /// The first showing one whose object has the tag "MainCamera"; there may be none.
    static Maybe<Camera> Main();

    // z: distance from the camera, along its axis
    Point3 ToScreen(Point3 world) const;
    Point3 ToWorld(Point3 screen) const;
    Ray Through(Point screen) const;
    // the same with parts of what it shows: (0, 0) lower left, (1, 1) upper right
    Point3 ToPart(Point3 world) const;
    Point3 FromPart(Point3 part) const;

    Rectangle Area() const; // on the screen
    float Aspect() const;   // width / height of what it shows

    /// What it sees now, as a picture of that size. Needs a window, which may be invisible.
    Texture Picture(int width, int height);
    /// From now on it draws to this picture and no longer to the screen; none: to the screen again.
    void SetTarget(const Texture& texture);
    const Texture& Target() const { return _target; }

    float _size = 5;              // half the visible height
    bool _hasPerspective = false; // then the angle counts, not the size
    float _angle = 60;            // from the lower to the upper edge
    float _near = 0.3f, _far = 1000;

    bool _hasBackground = true; // else it draws over what the cameras before it have drawn
    Colour _background;
    LayerMask _sees{~0u};
    Rectangle _part{0, 0, 1, 1}; // of the screen
    float _aspect = 0;           // fixed width / height: leaves bars; 0: as the screen is

private:
    friend class Stage;
    View ViewOn(Point pixels) const;
    View ScreenView() const;
    Texture _target;
    std::unique_ptr<SeenWorld> _seen;
    DESCRIBE(Camera, Component, _size, _hasPerspective, _angle, _near, _far, _hasBackground, _background, _sees, _part,
             _aspect)
};

}
