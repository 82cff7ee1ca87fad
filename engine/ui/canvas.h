#pragma once
#include "engine/draw/graphic.h"

namespace engine {

class Camera;
struct Beam;

/// Screen lies over the whole screen, Camera fills a camera's view at some distance, and World is an ordinary object of
/// the world with a size of its own.
enum class CanvasKind : uint8_t { Screen, Camera, World };
DESCRIBE_ENUM(CanvasKind, Screen, Camera, World)

/// The root of a piece of UI. It is drawn in front of canvases with a lower order. A canvas inside another one is drawn
/// as a part of the outer one if its order is 0. Otherwise it is drawn separately, by its own order.
class Canvas final : public DrawGroup {
public:
    void SetOrder(int order); // the same as "order" in data files
    int GetOrder() const;
    float Factor() const { return _factor; } // screen units for one unit of this canvas

    static Canvas* Of(const Object& object); // the outermost one around the object, or none

    CanvasKind _kind = CanvasKind::Screen;
    Point _reference{2048, 1536}; // the size it was designed for
    /// What the canvas does on a screen of other proportions. 0: it keeps the width of _reference. 1: it keeps the
    /// height. Values in between mix the two.
    float _blend = 1;
    Ref<Camera> _camera;    // if none, the main one
    float _distance = 10;   // from the camera
    bool _realTime = false; // for popups: tweens and animations on it go on while game time stands still

    /// Whether the canvas lies directly on the screen, and not in the view of a camera. It may still be hidden.
    bool IsOnScreen() const;
    Sheet DrawnOn() const override;
    /// Finds the ray from a point of the screen to this canvas. Returns false if a camera shows the canvas, but doesn't
    /// cover that point.
    bool BeamAt(Point screen, Beam& beam) const;

private:
    friend struct CanvasPlaces;
    void OnCreate() override;
    void OnEnable() override;
    void Fit();
    void FitView(Point size);
    const Camera* SeenBy() const;
    float _factor = 1;

    DESCRIBE(Canvas, DrawGroup, _kind, _reference, _blend, _camera, _distance, _realTime, SetOrder)
};

/// The part of the screen without notches and round corners. So far no device reports any, so it is the whole screen.
Rectangle SafeArea();

/// Sets three things for everything below: how opaque it is, whether controls are usable, and whether it takes touches.
/// The groups above apply, too.
class CanvasGroup final : public DrawGroup {
public:
    void SetOpacity(float opacity);
    void SetUsable(bool usable);
    void SetTakesTouches(bool takes);

    static float OpacityOf(const Object& object); // with all groups above
    static bool IsUsable(const Object& object);
    static bool TakesTouches(const Object& object);

    float _opacity = 1;
    bool _usable = true;       // if not, buttons, toggles and sliders are greyed; drags still work
    bool _takesTouches = true; // if not, touches go through to what lies below
    bool _alone = false;       // the groups above this one don't apply

    float GroupOpacity() const override { return _opacity; }
    bool StopsOpacityAbove() const override { return _alone; }

private:
    friend struct CanvasPlaces;
    struct Told {
        float _opacity = 1;
        bool _usable = true, _alone = false;
        bool operator==(const Told&) const = default;
    };
    void OnEnable() override;
    void OnDisable() override;
    void TellAll();
    static void TellNews();
    Told _told;

    DESCRIBE(CanvasGroup, DrawGroup, _opacity, _usable, _takesTouches, _alone, SetOpacity, SetUsable, SetTakesTouches)
};

}
