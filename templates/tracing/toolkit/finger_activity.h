#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/ui/finger_way.h"
#include "templates/tracing/toolkit/line_renderer_attributes.h"
#include "templates/tracing/toolkit/mistakes.h"
#include "templates/tracing/toolkit/straying.h"
#include "templates/tracing/toolkit/tracing_area.h"

namespace tracing {

/// Base of the scenes in which a finger draws. It keeps the strokes, and tells which areas the finger meets, even those
/// that a fast finger jumps over between two frames.
class FingerActivity : public PageActivity, public BeginsHere {
public:
    void EraseTraced(); // all strokes
    HintSequence GetHints() override;
    int CurrentStep() const override { return _rightOnes; } // number of the next stroke or dot

    bool clickStarted = false; // a press has begun on an area; set it to false to ignore the rest of that press
    bool letterDone = false;   // while set, the finger is ignored

protected:
    virtual void Press(Object& area, Point screen) = 0;
    virtual void Move(Object& area, Point screen) = 0; // called in every frame, even if the finger rests
    virtual void Release(Object* area) = 0;
    virtual bool HasStrokes() const { return true; } // if true, the data file must name a _strokeTemplate
    virtual bool IsDrawing() const { return bool(currentLineRender); }
    virtual void TakeBack();                    // called if the press was only a palm resting on the screen
    bool BeginsAt(Point screen) const override; // anywhere on the paper

    void SayMistake();
    void NoteRight()
    {
        _isAnswered = true;
        ++_rightOnes;
        _mistakes.Forget();
    }
    bool HasDrawn() const;                           // false if this press is a tap, or a resting hand
    bool HasAnswered() const { return _isAnswered; } // with the present press; also true after SayMistake()
    /// True if the finger has drawn in vain: from a place on the paper where no stroke begins, or all over the paper.
    bool DrewNothing() const;
    bool Scribbles() const { return _straying.IsScribble(); } // with the present press

    LineRendererAttributes& BeginStroke(const Object& look); // in front of all earlier strokes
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
    std::optional<int> _drawnBefore; // if this press continues a line: how many points the line had before

    DESCRIBE(FingerActivity, PageActivity, _strokeTemplate, LineRenderers_Parent, _beginHere)
};

}
