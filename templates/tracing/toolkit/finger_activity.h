#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/ui/finger_way.h"
#include "templates/tracing/toolkit/line_renderer_attributes.h"
#include "templates/tracing/toolkit/mistakes.h"
#include "templates/tracing/toolkit/straying.h"
#include "templates/tracing/toolkit/tracing_area.h"

namespace tracing {

/// Base of the activities in which a finger draws. It owns the strokes. It also calls Press, Move and Release with the
/// areas that the finger touches, even with those that a fast finger skips between two frames.
class FingerActivity : public PageActivity, public BeginsHere {
public:
    void EraseTraced(); // removes all strokes
    HintSequence GetHints() override;
    int CurrentStep() const override { return _rightOnes; } // number of the next stroke or dot

    bool clickStarted = false; // true if a press has begun on an area; set it to false to ignore the rest of the press
    bool letterDone = false;   // while this is true, the finger is ignored

protected:
    virtual void Press(Object& area, Point screen) = 0;
    virtual void Move(Object& area, Point screen) = 0; // called in every frame, even if the finger rests
    virtual void Release(Object* area) = 0;
    virtual bool HasStrokes() const { return true; } // if true, the data file must name a _strokeTemplate
    virtual bool IsDrawing() const { return bool(currentLineRender); }
    virtual void TakeBack();                    // undoes a press that was only a hand resting on the screen
    bool BeginsAt(Point screen) const override; // true if a line can begin there: anywhere but on the background

    void SayMistake();
    void NoteRight()
    {
        _isAnswered = true;
        ++_rightOnes;
        _mistakes.Forget();
    }
    bool HasDrawn() const;                           // false if this press is a tap, or a resting hand
    bool HasAnswered() const { return _isAnswered; } // true if this press was right, or after SayMistake()
    /// Returns true if the child has tried to draw with this press, but has drawn nothing that counts: the finger began
    /// at a place where no stroke begins, or it scribbled.
    bool HasDrawnInVain() const;
    bool Scribbles() const { return _straying.IsScribble(); } // true if this press is a scribble

    LineRendererAttributes& BeginStroke(const Object& look); // the new stroke is in front of all others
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
    bool _isAnswered = false; // true if this press was right, or if the child has heard that it was wrong
    Point _finger, _start;
    Straying _straying;
    std::optional<int> _drawnBefore; // if this press continues a line: how many points the line had before

    DESCRIBE(FingerActivity, PageActivity, _strokeTemplate, LineRenderers_Parent, _beginHere)
};

}
