#pragma once
#include "engine/draw/graphic.h"

namespace engine {

class Camera;
struct Beam;

/// Over the screen; filling a camera's view in some distance; or an ordinary object of the world with its own size.
enum class CanvasKind : uint8_t { Screen, Camera, World };
DESCRIBE_ENUM(CanvasKind, Screen, Camera, World)

/// The root of a piece of UI. It lies in front of canvases whose object has a lower order. Inside another canvas it
/// lifts its part to an order of its own, if it has one.
class Canvas final : public DrawGroup {
public:
    void SetOrder(int order); // any whole number; also what "order" says in data files
    int GetOrder() const;
    float Factor() const { return _factor; } // screen units for one unit of this canvas

    static Canvas* Of(const Object& object); // the outermost around it, or none

    CanvasKind _kind = CanvasKind::Screen;
    Point _reference{2048, 1536}; // the size for which it was drawn up
    float _blend = 1;             // 0: fits the reference's width, 1: its height
    Ref<Camera> _camera;          // none: the main one
    float _distance = 10;         // from the camera
    bool _realTime = false;       // popups: tweens and animations below go on while game time stands still

    bool IsOnScreen() const; // not drawn by a camera
    Sheet DrawnOn() const override;
    bool BeamAt(Point screen, Beam& beam) const; // no: there is nothing to see it with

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

/// The part of the screen that no notch or round corner covers. No device that the app runs on tells of any yet: all of
/// it.
Rectangle SafeArea();

/// Three separate things that reach everything below; each combines with the groups above.
class CanvasGroup final : public DrawGroup {
public:
    void SetOpacity(float opacity);
    void SetUsable(bool usable);
    void SetTakesTouches(bool takes);

    static float OpacityOf(const Object& object); // with all groups above
    static bool IsUsable(const Object& object);
    static bool TakesTouches(const Object& object);

    float _opacity = 1;
    bool _usable = true;       // "off" greys buttons, toggles and sliders; it doesn't stop drags
    bool _takesTouches = true; // off: touches go through to what lies below
    bool _alone = false;       // the groups above don't count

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
