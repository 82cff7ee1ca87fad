#pragma once
#include "engine/scene/object.h"
#include "engine/scene/space.h"
#include "texture.h"
#include <memory>

namespace engine {

struct View;
struct SeenWorld;

struct Ray {
    Point3 _from, _direction; // the direction has length 1
    Point3 At(float distance) const { return _from + _direction * distance; }
};

/// Shows the world on the screen or in a picture. The camera looks along the z axis of its object. If there are several
/// cameras, they draw in the `order` of their objects, the highest last. Places on the screen are measured in screen
/// units from the lower left corner. Every screen is 1536 units high.
class Camera final : public Component {
public:
    Camera();
    ~Camera() override;
    /// Returns the first camera that is on and whose object has the tag "MainCamera". There may be none.
    static Maybe<Camera> Main();

    // Convert places between the world and the screen. The z of a place on the screen is its distance from the camera,
    // along the camera's axis.
    Point3 ToScreen(Point3 world) const;
    Point3 ToWorld(Point3 screen) const;
    Ray Through(Point screen) const;
    // Like ToScreen() and ToWorld(), but for places in the camera's picture, given as parts of its width and height:
    // (0, 0) is the lower left corner of the picture, and (1, 1) the upper right.
    Point3 ToPart(Point3 world) const;
    Point3 FromPart(Point3 part) const;

    /// Returns the part of the screen that the camera fills, in screen units. If the camera draws to a picture instead
    /// (see SetTarget()), the result is a part of that picture, in pixels.
    Rectangle Area() const;
    float Aspect() const; // width / height of what it shows

    /// Returns a picture of what the camera sees now. Needs a window, which may be invisible.
    Texture Picture(int width, int height);
    /// Lets the camera draw to this picture instead of the screen. With an empty texture, it draws to the screen again.
    void SetTarget(const Texture& texture);
    const Texture& Target() const { return _target; }

    float _size = 5;              // without perspective: half the height that the camera sees, in units of the world
    bool _hasPerspective = false; // true: far things look smaller
    float _angle = 60;            // with perspective: degrees from the lower to the upper edge of the view
    float _near = 0.3f, _far = 1000;

    bool _hasBackground = true; // false: it draws over what the cameras before it have drawn
    Colour _background;
    LayerMask _sees{~0u};
    Rectangle _part{0, 0, 1, 1}; // the part of the screen that it fills, in fractions
    /// Width / height of the camera's picture. If `_part` has another ratio, the picture doesn't fill it, and bars
    /// remain at two sides. 0: the picture always fills `_part`.
    float _aspect = 0;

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
