#pragma once
#include "activities/page/common/shell/page_stars.h"
#include "engine/draw/effects/particles.h"
#include "engine/scene/needed.h"
#include "templates/tracing/numbers/number_shape.h"
#include "templates/tracing/numbers/timer.h"
#include "templates/tracing/toolkit/finger_activity.h"

namespace tracing {

class Pencil final : public Component {
public:
    void SetRandColorValue();

    Colour value;

private:
    void OnCreate() override;

    std::vector<Colour> values;
    bool isMain = false;

    DESCRIBE(Pencil, Component, value, values, isMain)
};

/// The child fills numerals with colour, stroke by stroke. An album shows all numerals; the child writes them in the
/// order of the album.
class NumbersGameController final : public FingerActivity {
public:
    void CreateShape();
    void NextShape();
    void PreviousShape();
    void ResetShape();
    void PutShapeAway(); // removes the numeral; CreateShape() makes a new one
    void PrintWorksheet();
    void EnableGameManager() { letterDone = false; }
    void DisableGameManager();
    void SetPencil(Pencil& pencil);
    void SetHandDefaultSize() { SizeHand(1); }
    void SetHandClickSize() { SizeHand(1 / 1.2f); }

    HintSequence GetHints() override { return {}; } // none: each numeral has a hand of its own that shows the way

    Ref<NumberShape> shape;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnCreate() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDestroy() override;
    void Press(Object& area, Point screen) override;
    void Move(Object& area, Point screen) override;
    void Release(Object* area) override;
    bool HasStrokes() const override { return false; }
    bool IsDrawing() const override { return path || IsWritten(); }
    void TakeBack() override;
    bool BeginsAt(Point screen) const override;

    void SizeHand(float part);
    void ShowPanel();
    Object* Panel() const;
    void SetShapeOrderColor();
    void BeginPath(const Object& start);
    void BeginAnew();
    void ResetPath();
    bool HasOnlyRunOn(const Object* area) const;
    void CompletePath(Point finger);
    bool IsWritten() const { return shape && !shape->completed && shape->GetCurrentPathIndex() < 0; }
    void OnShapeComplete();
    Routine GoOn(); // shows the next numeral
    Routine ShowStars();

    Ref<Object> shapeParent;
    // In the next two lists, the first entry is for the numeral "1". There is no entry for "0".
    std::vector<Needed<Object>> panels_NumShape;
    std::vector<Picture> numbers;
    Ref<Image> img_Main;
    Needed<Text> shapeOrder;
    Ref<Text> writeText;
    std::string shapeLabel = "Shape";
    Ref<Pencil> currentPencil;
    Ref<Object> hand, brightEffect;
    Point3 cursorDefaultSize;
    Ref<Particles> completeEffect;
    Needed<Timer> timer;
    Ref<PageStars> _stars;
    Clip completedSFX, lockedSFX, bgmusic;
    bool _isLearningPathContent = false, _IsMultiPages = false;

    Ref<Path> path; // the stroke that is being traced
    float targetQuarter = Path::FirstQuarter;
    ptrdiff_t _writtenBefore = 0; // number of strokes that were complete when this press began
    Ref<Job> _next;
    std::optional<float> _musicVolumeBefore;

    DESCRIBE(NumbersGameController, FingerActivity, shapeParent, panels_NumShape, numbers, img_Main, shapeOrder,
             writeText, shapeLabel, currentPencil, hand, brightEffect, completeEffect, timer, _stars, completedSFX,
             lockedSFX, bgmusic, _isLearningPathContent, _IsMultiPages, CreateShape, NextShape, PreviousShape,
             ResetShape, PutShapeAway, PrintWorksheet, EnableGameManager, DisableGameManager, SetHandDefaultSize,
             SetHandClickSize)
};

}
