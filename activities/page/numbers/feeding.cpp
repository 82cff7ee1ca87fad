#include "activities/page/numbers/feeding.h"
#include "activities/page/common/shell/page_sounds.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_events.h"

namespace numbers {

COMPONENT(MouthCtrl);
COMPONENT(DragNumberTemplate);
COMPONENT(CountingPage);
COMPONENT(DragrableObj3);

constexpr int Kinds = 3;

void MouthCtrl::PlayGuide_Track(int track) { Get<Animator>()->SetNumber("track", float(track)); }

Routine MouthCtrl::Introduce()
{
    Get<Animator>()->SetBool("Intro", true);
    co_await Seconds(3);
    Get<Animator>()->SetBool("Intro", false);
    co_await Seconds(0.85f);
    PlayGuide_Track(0);
    co_await Seconds(3.5f);
    StopGuide_Track();
}

void DragNumberTemplate::FillPage(Object& page, size_t number) { page.Get<CountingPage>()->Fill(PagesData.at(number)); }
void DragNumberTemplate::PlayWrongSFX() { AudioManager::instance()->PlayOopsSfx(); }
void DragNumberTemplate::PlayCelebration() const { PageSounds::Say(CelebrationSfx); }

// ---- the page ----

Animator& CountingPage::Mouth() const { return *Game4_Mouth->Get<Animator>(); }

void CountingPage::Fill(const DragNumberTemplate::PageData& data)
{
    _data = data;
    for (size_t i = 0; i < images.size(); ++i)
        images.at(i)->SetPicture(data.images.at(i));
    if (data.RandomAnswers)
        SwapPictures();
    ShowStage();
}

void CountingPage::ShowStage()
{
    Game4_currentShape->SetPicture(_data.TopRightCountFrames.at(Game4_currentShapeNumber));
    Game4_leftHand->SetPicture(_data.HandCount.at(Game4_currentShapeNumber));
    Game4_rightHandVeg->SetPicture(_data.RightHandItems.at(Game4_currentShapeNumber));
}

void CountingPage::Refuse()
{
    Mouth().SetBool("Wrong", true);
    After(1, [this] { Mouth().SetBool("Wrong", false); });
}

void CountingPage::Eat(int kind, int count)
{
    Game4_Cutpieces->Child(size_t(kind)).Show();
    Game4_CounterText->SetNumber(count);
    Tween::Punch(Game4_CounterText->Owner(), 0.4f);
    PageSounds::Say(PageSounds::From(_counts, size_t(count - 1)));
    Mouth().SetNumber("animNum", float(count - 1));
    Mouth().SetNumber("num", float(count));
    After(1, [this] { Mouth().SetNumber("num", 0); });
}

Routine CountingPage::GoToNextVeg()
{
    const size_t stage = ++Game4_currentShapeNumber;
    co_await Seconds(2);
    if (stage != Game4_currentShapeNumber)
        co_return; // a quick child has fed that kind already
    const Clip guide = PageSounds::From(_data.GuideClips, stage - 1);
    Get<Speaker>()->PlayClip(guide);
    Game4_Mouth->PlayGuide_Track(int(stage));
    Game4_CounterText->SetText("");
    ShowStage();
    co_await Seconds(guide.Seconds() - 0.4f);
    Game4_Mouth->StopGuide_Track();
}

Routine CountingPage::GoToNextPage()
{
    ++Game4_currentShapeNumber;
    Owner().GetAbove<DragNumberTemplate>()->PageSolved();
    co_await Seconds(2);
    Owner().GetAbove<DragNumberTemplate>()->PlayCelebration();
    Mouth().SetNumber("animNum", -1);
    Mouth().SetTrigger("celeb");
    Game4_leftHand->SetPicture(_data.HandCount.at(0));
    Game4_leftHand->Owner().SetAngle(-50);
    Game4_rightHandVeg->Hide();
    co_await Seconds(1);
    Owner().GetAbove<DragNumberTemplate>()->ShowWinScreen();
}

// ---- dragging ----

void DragrableObj3::StartDrag()
{
    if (tmpObj)
        return; // the previous copy is still flying
    tmpObj = &Make("Bite", Owner().Parent());
    tmpObj->SetRect(Owner().Rect());
    auto& picture = tmpObj->Add<Image>();
    picture.SetPicture(Get<Image>()->_picture);
    picture._takesTouches = false;
    rectTransform = tmpObj;
    DraggableObjectParent::StartDrag();
}

void DragrableObj3::EndDrag()
{
    if (!tmpObj || isLocked)
        return;
    if (!IsLetGo())
        return ReturnToPos();
    CatchUp();
    const bool hits = isWorldSpaceDrag ? DroppedInScene(*tmpObj) : Intersects(*tmpObj, Target->Owner());
    if (OfferToTarget(hits))
        return OnCorrectAnswer(Target->LandingPlace(0));
    Page<CountingPage>().Refuse();
    ReturnToPos();
}

void DragrableObj3::OnTweenEndOnWrongAns()
{
    tmpObj->Destroy();
    rectTransform = &Owner();
}

void DragrableObj3::OnTweenEndOnCorrectAns()
{
    Tween::ScaleTo(*tmpObj, 0, 0.4f).Then([eaten = tmpObj] { eaten->Destroy(); });
    tmpObj = nullptr;
    rectTransform = &Owner();
    ResetDragParameters();
    Page<CountingPage>().Eat(index, ++counter);
    if (counter == index + 1)
        FinishKind();
}

void DragrableObj3::FinishKind()
{
    ++Target->id;
    Get<Image>()->SetOpacity(0.5f);
    Owner().Remove<PointerEvents>();
    CountingPage& page = Page<CountingPage>();
    page.Start(index + 1 < Kinds ? page.GoToNextVeg() : page.GoToNextPage());
}

}
