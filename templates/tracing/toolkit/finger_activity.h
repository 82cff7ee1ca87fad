#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/ui/finger_way.h"
#include "templates/tracing/toolkit/line_renderer_attributes.h"
#include "templates/tracing/toolkit/mistakes.h"
#include "templates/tracing/toolkit/straying.h"
#include "templates/tracing/toolkit/tracing_area.h"

namespace tracing {

/// Base of the scenes in which a finger draws. It tells which areas the finger meets, also those that a fast one jumps
/// over between two frames, and keeps the strokes.
class FingerActivity : public PageActivity, public BeginsHere {
public:
    void EraseTraced(); // all strokes
    HintSequence GetHints() override;
    int CurrentStep() const override { return _rightOnes; } // the next stroke, or dot

    bool clickStarted = false; // a press began on an area; who clears it hears no more of that press
    bool letterDone = false;   // the finger is ignored

protected:
    virtual void Press(Object& area, Point screen) = 0;
    virtual void Move(Object& area, Point screen) = 0; // in every frame, also at rest
    virtual void Release(Object* area) = 0;
    virtual bool HasStrokes() const { return true; } // made from strokeTemplate
    virtual bool IsDrawing() const { return bool(currentLineRender); }
    virtual void TakeBack();                    // it was no finger, only the side of a hand
    bool BeginsAt(Point screen) const override; // anywhere on the paper

    void SayMistake();
    void NoteRight()
    {
        _isAnswered = true;
        ++_rightOnes;
        _mistakes.Forget();
    }
    bool HasDrawn() const;                          // no: it taps, or is a hand that lies there
    bool HasWritten() const { return _isAnswered; } // with the present press, unless it has heard a mistake
    /// The finger has drawn on the paper, but from where no stroke begins, or all over it: nothing has come of it.
    bool DrewNothing() const;
    bool Scribbles() const { return _straying.IsScribble(); } // with the present press

    LineRendererAttributes& BeginStroke(const Object& look); // in front of all earlier ones
    void DestroyStroke();

    Ref<Object> _strokeTemplate;
    Ref<Object> LineRenderers_Parent;
    Ref<LineRendererAttributes> currentLineRender;

    void OnFrame() override;
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    bool HasWayOn() const override { return !letterDone || PageActivity::HasWayOn(); }

private:
    bool IsOnControl() const;
    void MoveTo(Point screen);

    Clip _beginHere;
    Mistakes _mistakes;
    int _rightOnes = 0;
    bool _isAnswered = false; // the present press has written something, or the child has heard what was wrong
    Point _finger, _start;
    Straying _straying;
    std::optional<int> _drawnBefore; // the points of a line that this press has gone on with

    DESCRIBE(FingerActivity, PageActivity, _strokeTemplate, LineRenderers_Parent, _beginHere)
};

}
