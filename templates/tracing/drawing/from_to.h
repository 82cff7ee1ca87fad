#pragma once
#include "activities/page/common/shell/page_stars.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "templates/tracing/toolkit/finger_activity.h"
#include <optional>

namespace tracing {

class FromTo_Template;

/// A cartoon character, such as a cat, that follows the child's finger to a target. This component also counts the
/// waypoints that the finger passes. The finger has to pass them in the order of `points`.
class CatDragManager final : public Component {
public:
    void StartDrag();
    void SetStartPos() { startPos = Owner().Anchored(); }
    void Pass(Point finger); // counts the next waypoint as passed if the finger has reached it
    void ReturnToPos();      // glides back to startPos, with a splash
    void PutBack();          // returns to startPos at once
    void ResetDragParameters();
    void DoneDragging() { isDragging = isLocked = false; }
    // The check of data files calls these two functions:
    bool CanBeLed() const; // true if the character has all components that it needs to follow the finger
    /// Returns true if `points` isn't empty, has no missing objects, and doesn't contain this component's own object.
    bool IsWay() const;
    /// Returns true if the two objects are nearer to each other than the width of `a`.
    static bool Intersects(const Object& a, const Object& b);

    std::vector<Ref<Object>> points;
    int count = 0; // the number of waypoints passed
    bool isDragging = false;
    bool isLocked = false;

private:
    void OnCreate() override { SetStartPos(); }
    void OnFrame() override;
    void ShowEffects(Point screen);
    void Animate(Name trigger) const;

    Ref<FromTo_Template> Map;
    Ref<Object> _splashMini;

    Point startPos;
    Point3 vel;

    DESCRIBE(CatDragManager, Component, points, Map, _splashMini, StartDrag)
};

/// Shows maps on which the child leads a character to its target. A line shows where the character has been. The child
/// may lift the finger on the way and go on from there. If the character meets an obstacle or leaves the way, it
/// returns to the place where the child last lifted the finger.
class FromTo_Template final : public FingerActivity {
public:
    void pathpassed();

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    void OnDestroy() override;
    void Press(Object& area, Point screen) override;
    void Move(Object& area, Point screen) override;
    void Release(Object*) override;
    void TakeBack() override;
    bool IsDrawing() const override { return _currentCat->isDragging && !_currentCat->isLocked; }
    bool BeginsAt(Point screen) const override;

    Routine LoadLetter();
    void PlayCorrection();
    Routine Arrive();
    void RepositionTheCat();
    static bool IsWithinScreen(const Object& object);

    // Each list has one entry for every map.
    std::vector<Needed<Object>> _maps, _targets;
    /// Despite their class, these hidden objects aren't characters. Each object describes the way on one map: the way
    /// begins at the object, and leads through the waypoints in `points`. The only character is `_currentCat`.
    std::vector<Needed<CatDragManager>> _cat;
    std::vector<Clip> _lettersVo, _correctionVo, _reachedVo;

    Needed<CatDragManager> _currentCat;
    Needed<PageStars> _stars;
    Clip _bgMusic, positiveSound, _wiggle;

    size_t currentLetterIndex = 0;
    std::optional<float> _musicVolumeBefore;

    DESCRIBE(FromTo_Template, FingerActivity, _maps, _targets, _cat, _lettersVo, _correctionVo, _reachedVo, _currentCat,
             _stars, _bgMusic, positiveSound, _wiggle)
};

}
