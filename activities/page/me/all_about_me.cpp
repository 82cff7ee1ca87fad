#include "activities/page/me/all_about_me.h"
#include "activities/page/common/dragging/answer_info.h"
#include "activities/page/common/shell/page_sounds.h"
#include "content/hints/way_on.h"
#include "engine/motion/animator.h"
#include "engine/storage/settings.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace me {

COMPONENT(AllAboutMeTemplate);
COMPONENT(AllAboutMeDrag);
COMPONENT(PlayAudios);
COMPONENT(BodyParts_Mgr);
COMPONENT(SelectedItem);

void AllAboutMeTemplate::OnStart()
{
    PagedActivity::OnStart();
    if (isBodyParts)
        PlayHintSoon();
}

void AllAboutMeTemplate::LoadPage(int num)
{
    if (size_t(num) >= Pages.size() || num + 1 == pageNum) // already shown
        return;
    pageNum = num;
    LoadShapePage();
    BoyBtn->SwitchOn(num == 0);
    GirlBtn->SwitchOn(num != 0);
    (num == 0 ? GirlBtn : BoyBtn)->Owner().SetScale(1);
}

void AllAboutMeTemplate::Celebrate() const
{
    if (Speaker* celebration = Get<Speaker>())
        celebration->Play();
}

// ---- a part ----

void AllAboutMeDrag::EndDrag()
{
    if (!isDragging || isLocked)
        return;
    CatchUp();
    const bool hits = isWorldSpaceDrag ? DroppedInScene(Owner()) : Intersects(Owner(), Target->Owner());
    if (OfferToTarget(hits))
        OnCorrectAnswer(Target->LandingPlace(secondaryIndex));
    else
        ReturnToPos();
}

void AllAboutMeDrag::OnTweenEndOnCorrectAns()
{
    DragLock::Release();
    Page<PlayAudios>().Wear(*this);
}

void AllAboutMeDrag::ReturnItemToPos()
{
    Get<Image>()->SwitchOn(true);
    ReturnToPos();
}

Routine AllAboutMeDrag::GoToNextPage()
{
    co_await Seconds(1.8f);
    Page<AllAboutMeTemplate>().Celebrate();
    co_await Seconds(1);
    Page<AllAboutMeTemplate>().LoadShapePage();
}

// ---- a page: the parts to choose from, and the face ----

void PlayAudios::OnStart()
{
    Start(Say(clips));
    RetrieveProgress();
}

Routine PlayAudios::Say(std::vector<Clip> lines)
{
    const auto letTouch = [this](bool may) {
        for (const Ref<Image>& part : FaceParts) {
            part->_takesTouches = may;
            part->SetOpacity(may || part->Get<AllAboutMeDrag>()->HasLanded() ? 1 : 117 / 255.f);
        }
    };
    letTouch(false);
    for (const Clip& line : lines) {
        Get<Speaker>()->PlayClip(line);
        co_await Seconds(line.Seconds());
    }
    letTouch(true);
}

void PlayAudios::PlayVO(int part) { Start(Say({PageSounds::From(itemsVOs, size_t(part))})); }

std::string PlayAudios::KeyOf(size_t slot) const
{
    return (customType == Gender::ABM_Boy ? "ABM_Boy" : "ABM_Girl") + std::to_string(slot);
}

void PlayAudios::ShowOnFace(size_t slot, int part)
{
    progress[slot] = part;
    AvatarParts.at(slot)->SetPicture(FaceParts.at(size_t(part))->_picture);
    AvatarParts.at(slot)->Show();
    const bool isWhole = std::ranges::all_of(AvatarParts, [](const Ref<Image>& each) { return each->IsShown(); });
    if (ProgressBtn)
        WayOn::SetOpen(ProgressBtn->Owner(), isWhole);
}

void PlayAudios::RetrieveProgress()
{
    const auto& unsaved = Owner().GetAbove<AllAboutMeTemplate>()->_unsaved;
    const auto face = unsaved.find(customType);
    for (size_t slot = 0; slot < AvatarParts.size(); ++slot)
        if (const int part = face != unsaved.end() ? face->second[slot] : Settings::GetInt(KeyOf(slot), -1);
            size_t(part) < FaceParts.size())
            ShowOnFace(slot, part);
}

void PlayAudios::Wear(AllAboutMeDrag& part)
{
    const size_t slot = size_t(part.index - 1);
    if (slot >= AvatarParts.size())
        return;
    if (_worn[slot])
        _worn[slot]->ReturnItemToPos();
    _worn[slot] = &part;
    part.Get<Image>()->SwitchOn(false);
    ShowOnFace(slot, part.secondaryIndex);
    Owner().GetAbove<AllAboutMeTemplate>()->_unsaved[customType] = progress;
    Tween::Punch(AvatarParts.at(slot)->Owner());
    if (++DraggedItemsCount > 10 && ProgressBtn)
        ProgressBtn->SwitchOn(true);
}

void PlayAudios::SaveProgress()
{
    for (size_t slot = 0; slot < progress.size(); ++slot)
        Settings::Set(KeyOf(slot), progress[slot]);
    if (ProgressBtn)
        ProgressBtn->SwitchOn(false);
    Owner().GetAbove<PageActivity>()->ShowWinScreen();
}

// ---- small components ----

void BodyParts_Mgr::DragCount()
{
    if (++count < DragPlaces.size())
        return;
    Owner().GetAbove<PageActivity>()->Solved();
    After(3, [this] { Owner().GetAbove<PageActivity>()->ShowWinScreen(); });
}

void SelectedItem::SetPosition()
{
    Owner().SetAnchored({});
    const Object* parent = Owner().Parent();
    if (!Owner().HasRect() || !parent || !parent->HasRect())
        return;
    RectPlace rect = Owner().Rect();
    const Point part{rect._size._x / parent->Size()._x, rect._size._y / parent->Size()._y};
    const Point before{part._x * rect._pivot._x, part._y * rect._pivot._y};
    rect._anchorMin = rect._anchorMin - before;
    rect._anchorMax = rect._anchorMax + part - before;
    rect._size = {};
    Owner().SetRect(rect);
}

}
