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

/// Moves the mouth while a voice gives instructions: tells the mouth's Animator which instruction is playing.
class MouthCtrl final : public Component, public NeedsBeside<Animator> {
public:
    void PlayGuide_Track(int track);
    void StopGuide_Track() { PlayGuide_Track(-1); }

private:
    void OnStart() override { Start(Introduce()); }
    Routine Introduce();

    DESCRIBE(MouthCtrl, Component)
};

/// The child feeds a mouth with three kinds of food: one piece of the first kind, two of the second and three of the
/// third.
class DragNumberTemplate final : public PagedActivity, public AnswerVoice {
public:
    /// What a page shows. Each list of pictures has one entry for each kind of food.
    struct PageData {
        std::vector<Picture> images; // the food that the child drags
        std::vector<Picture> TopRightCountFrames, HandCount, RightHandItems;
        std::vector<Clip> GuideClips; // two clips: they ask for the second and the third kind of food
        bool RandomAnswers = false;   // if true, the kinds of food swap places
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

/// The page of DragNumberTemplate. Three pictures show which food the mouth wants now, and how many pieces of it.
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
    Needed<Object> Game4_Cutpieces; // has one child object for each kind of food
    Needed<MouthCtrl> Game4_Mouth;
    Needed<Text> Game4_CounterText;
    std::vector<Clip> _counts; // a voice that counts: one, two, three

    DragNumberTemplate::PageData _data;
    size_t Game4_currentShapeNumber = 0;

    DESCRIBE(CountingPage, PageTemplateManager, Game4_currentShape, Game4_leftHand, Game4_rightHandVeg, Game4_Cutpieces,
             Game4_Mouth, Game4_CounterText, _counts)
};

/// A picture of one kind of food. Each drag moves a copy of the picture; the original stays in its place. The base
/// class's `index` says which kind this is: the mouth wants one piece of kind 0, two pieces of kind 1 and three pieces
/// of kind 2.
class DragrableObj3 final : public DraggableObjectParent {
public:
    void StartDrag() override;
    void EndDrag();

private:
    void OnTweenEndOnWrongAns() override;
    void OnTweenEndOnCorrectAns() override;
    void FinishKind();

    /// If true, the child needn't hit the mouth: any drop above the lowest part of the screen counts.
    bool isWorldSpaceDrag = true;
    int counter = 0;
    Ref<Object> tmpObj;

    DESCRIBE(DragrableObj3, DraggableObjectParent, isWorldSpaceDrag, EndDrag)
};

}
