#pragma once
#include "activities/page/common/dragging/answer_info.h"
#include "activities/page/common/dragging/draggable_object_parent.h"
#include "activities/page/common/dragging/page_template_manager.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/needed.h"
#include "engine/scene/needs_beside.h"

namespace engine {
class Animator;
}

namespace numbers {

/// Tells the mouth's animator which of the spoken instructions is being played.
class MouthCtrl final : public Component, public NeedsBeside<Animator> {
public:
    void PlayGuide_Track(int track);
    void StopGuide_Track() { PlayGuide_Track(-1); }

private:
    void OnStart() override { Start(Introduce()); }
    Routine Introduce();

    DESCRIBE(MouthCtrl, Component)
};

/// The child feeds a mouth with one thing of the first kind, two of the second and three of the third.
class DragNumberTemplate final : public PagedActivity, public AnswerVoice {
public:
    /// Each list has an entry for each kind.
    struct PageData {
        std::vector<Picture> images; // the things to drag
        std::vector<Picture> TopRightCountFrames, HandCount, RightHandItems;
        std::vector<Clip> GuideClips; // played after each kind, to ask for the next
        bool RandomAnswers = false;   // the kinds swap places
        DESCRIBE_RECORD(PageData, images, TopRightCountFrames, HandCount, RightHandItems, GuideClips, RandomAnswers)
    };
    void PlayWrongSFX() override;
    void PlayCelebration() const;

private:
    size_t PageCount() const override { return PagesData.size(); }
    const Object& PageTemplate(size_t) const override { return *Page; }
    void FillPage(Object& page, size_t number) override;

    Needed<Object> Page;
    std::vector<PageData> PagesData;
    Clip CelebrationSfx;

    DESCRIBE(DragNumberTemplate, PagedActivity, Page, PagesData, CelebrationSfx)
};

/// The page of DragNumberTemplate: what the hands and the frame show, and how far the child has counted.
class CountingPage final : public PageTemplateManager {
public:
    void Fill(const DragNumberTemplate::PageData& data);
    void Refuse();
    void Eat(int kind, int count);
    Routine GoToNextVeg();
    Routine GoToNextPage();

private:
    void ShowStage();
    Animator& Mouth() const;

    Needed<Image> Game4_currentShape, Game4_leftHand, Game4_rightHandVeg;
    Needed<Object> Game4_Cutpieces; // has a child object for each kind
    Needed<MouthCtrl> Game4_Mouth;
    Needed<Text> Game4_CounterText;
    std::vector<Clip> _counts; // the voice that counts: one, two, three

    DragNumberTemplate::PageData _data;
    size_t Game4_currentShapeNumber = 0;

    DESCRIBE(CountingPage, PageTemplateManager, Game4_currentShape, Game4_leftHand, Game4_rightHandVeg, Game4_Cutpieces,
             Game4_Mouth, Game4_CounterText, _counts)
};

/// A supply of things of one kind: each drag takes a copy. Kind k is needed k + 1 times.
class DragrableObj3 final : public DraggableObjectParent {
public:
    void StartDrag() override;
    void EndDrag();

private:
    void OnTweenEndOnWrongAns() override;
    void OnTweenEndOnCorrectAns() override;
    void FinishKind();

    bool isWorldSpaceDrag = true; // a drop anywhere above the plates counts
    int counter = 0;
    Ref<Object> tmpObj;

    DESCRIBE(DragrableObj3, DraggableObjectParent, isWorldSpaceDrag, EndDrag)
};

}
