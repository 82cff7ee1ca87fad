#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/needed.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/leeway.h"
#include "templates/tracing/dots/tracing_toucher.h"
#include "templates/tracing/toolkit/mistakes.h"
#include <cmath>

namespace engine {
struct PointerState;
class Text;
}
class ImageCache;

namespace tracing {

/// The child traces letters along rows of dots. Each row is a path, and the child has to trace the paths one after the
/// other.
class TracingTemplateBehaviour final : public AbstractTemplateBehaviour<TracingTemplateInput>, public BeginsHere {
public:
    using Path = std::vector<Ref<TracingToucher>>;
    const std::vector<Path>& Paths() const { return _dotListOfPaths; }

    void OnPressSoundButton();
    bool isWon() const { return isTracedPathsComplete(int(_dotListOfPaths.size()) - 1); }
    bool isPathComplete(int PathIndex) const;
    bool isTracedPathsComplete(int PathIndex) const; // true if this path and all earlier ones are complete
    bool IsUserDrawing() const;
    void ResetPath(int pathIndex);
    HintSequence GetHints() override; // a hand moves along the part of the current path that isn't traced yet
    int CurrentStep() const override { return _linesBegun; }

private:
    enum class Outcome { Open, Won, Missed };

    void PrepareDownloadables() override;
    void OnDataResolved() override;
    void OnFrame() override;
    /// If the finger moves too far off a path, the child has to trace this path again. This rule must not apply to a
    /// press that the pause interrupts.
    void OnPause() override { _mayStray = INFINITY; }
    bool BeginsAt(Point screen) const override;
    Routine PlayPage() override;

    const TracingPage& Page() const { return ActivityInput()._tracingPages.at(PageIndex()); }
    void CreatePage();
    TracingToucher& GetDotObject(int index, int pathIndex);
    void ShowBackground();
    static size_t PlaceOfHand(const Path& path);
    void EnableDots(int index, int pathIndex);
    void PlaceCursor(const TracingToucher& dot);
    void OnTouched(TracingToucher& dot, const PointerEvent& finger);
    void TraceTo(TracingToucher& dot, Point finger);
    void TraceUnderFinger(Point finger);
    static bool IsNear(const Path& path, size_t dots, Point finger, float leeway);
    bool IsNearLetter(Point finger) const;
    bool IsOnLine(Point finger, float leeway = Leeway::Along()) const;
    bool Scribbles();
    void BeginPathAnew();
    bool HasDrawnInVain(const PointerState& pointer) const;
    void SayMistake();
    void CheckComplete(const TracingToucher& dot);
    bool CheckDistanceIsOut(const TracingToucher& dot);
    Routine AutoComplete();

    Needed<ImageCache> _backgroundImage;
    Needed<Object> _inputBlocker, _audioButtonObject, _dotTemplate, _dotsParent, _cursor;
    Colour _initialColor, _enabledColor, _finalColor;
    Clip _traceClip, _beginHere;
    Ref<Text> _distanceDebug;

    std::vector<Path> _dotListOfPaths;
    int _linesBegun = 0;
    Ref<TracingToucher> _lastToucher;
    bool _oncheckCalled = false; // true if the latest stroke has been checked for mistakes
    /// True once this press has traced a dot. Becomes false again if the press turns into a scribble (see `_mayStray`).
    bool _isTracing = false;
    /// True if this press began on the page but hasn't traced any dot. When the finger is lifted, such a press can
    /// count as a mistake.
    bool _canBeMistake = true;
    Point _start;       // where this press began
    int _firstPath = 0; // the first path on which this press has touched a dot
    /// How many units the finger may still move while it is off the path. Once this is used up, the press counts as a
    /// scribble, and the child has to trace the path again.
    float _mayStray = 0;
    Point _measuredTo; // the finger's movement has been measured up to this point
    Mistakes _mistakes;
    Point mousePos; // where the finger was last lifted
    Outcome _outcome = Outcome::Open;

    DESCRIBE(TracingTemplateBehaviour, AbstractTemplateBehaviour<TracingTemplateInput>, _backgroundImage, _inputBlocker,
             _audioButtonObject, _dotTemplate, _dotsParent, _cursor, _initialColor, _enabledColor, _finalColor,
             _traceClip, _beginHere, _distanceDebug, OnPressSoundButton, ResetPath)
};

}
