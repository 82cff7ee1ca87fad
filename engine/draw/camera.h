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

/// Shows the world on the screen or in a picture, seen along its object's z axis. Several cameras draw in the `order`
/// of their objects, the highest last. Places on the screen are in units from its lower left corner.
class Camera final : public Component {
public:
    Camera();
    ~Camera() override;
    /// The first camera that is on and whose object has the tag "MainCamera"; there may be none.
    static Maybe<Camera> Main();

    // The z of a place on the screen is its distance from the camera, along the camera's axis.
    Point3 ToScreen(Point3 world) const;
    Point3 ToWorld(Point3 screen) const;
    Ray Through(Point screen) const;
    // Like ToScreen() and ToWorld(), but with fractions of Area(): (0, 0) is its lower left corner, (1, 1) the upper
    // right.
    Point3 ToPart(Point3 world) const;
    Point3 FromPart(Point3 part) const;

    Rectangle Area() const; // the part of the screen, or of its target, that it fills
    float Aspect() const;   // width / height of what it shows

    /// What the camera sees now, as a picture of that size. Needs a window, which may be invisible.
    Texture Picture(int width, int height);
    /// Lets the camera draw to this picture instead of the screen. An empty texture takes it back to the screen.
    void SetTarget(const Texture& texture);
    const Texture& Target() const { return _target; }

    float _size = 5;              // half the visible height
    bool _hasPerspective = false; // if so, _angle counts, not _size
    float _angle = 60;            // degrees from the lower to the upper edge of the view
    float _near = 0.3f, _far = 1000;

    bool _hasBackground = true; // if not, it draws over what the cameras before it have drawn
    Colour _background;
    LayerMask _sees{~0u};
    Rectangle _part{0, 0, 1, 1}; // the part of the screen that it fills, in fractions
    float _aspect = 0;           // fixed width / height, which leaves bars on the screen; 0: that of the screen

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
