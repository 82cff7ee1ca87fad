#pragma once
#include "activities/page/common/dragging/drag_lock.h"
#include "activities/page/common/dragging/draggable_object_parent.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/needed.h"
#include <array>
#include <map>

namespace engine {
class Animator;
class Image;
}

namespace me {

enum class Gender : int32_t { ABM_Boy, ABM_Girl };
DESCRIBE_ENUM(Gender, ABM_Boy, ABM_Girl)

/// Which part is in each of the face's four slots, by its place in the palette; -1: none.
using Face = std::array<int, 4>;

/// The child puts a face together: there is a page for a boy and one for a girl, chosen by two buttons. With
/// isBodyParts, there is only one page, on which the child puts a body together.
class AllAboutMeTemplate final : public PagedActivity {
public:
    std::map<Gender, Face> _unsaved; // kept while the child looks at the other page

    void LoadPage(int num);
    void Celebrate() const; // plays the Speaker on this object, if there is one

    bool isBodyParts = false;

private:
    void OnStart() override;
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }

    std::vector<Ref<Object>> Pages;
    Ref<Animator> BoyBtn, GirlBtn; // the chosen one moves

    DESCRIBE(AllAboutMeTemplate, PagedActivity, isBodyParts, Pages, BoyBtn, GirlBtn, LoadPage)
};

/// A part that the child can drag from the palette. `index` is the slot that it fits, from 1; `secondaryIndex` is its
/// place in the palette.
class AllAboutMeDrag final : public DraggableObjectParent {
public:
    void StartDrag() override { StartDrag_AllAboutMe(); }
    void EndDrag();
    void ReturnItemToPos(); // when another part takes its slot
    Routine GoToNextPage(); // for scenes whose last part turns the page

    int secondaryIndex = 0;

private:
    void OnTweenEndOnCorrectAns() override;

    bool isWorldSpaceDrag = false;

    DESCRIBE(AllAboutMeDrag, DraggableObjectParent, secondaryIndex, isWorldSpaceDrag, EndDrag, ReturnItemToPos,
             GoToNextPage)
};

/// Manages one page: its palette, which says the names of the parts, and its face, which is saved for the next play.
class PlayAudios final : public DragLock {
public:
    void PlayVO(int part);
    void Wear(AllAboutMeDrag& part); // the part that was in this slot before goes back
    void SaveProgress();

private:
    void OnStart() override;
    void RetrieveProgress();
    void ShowOnFace(size_t slot, int part);
    std::string KeyOf(size_t slot) const;
    Routine Say(std::vector<Clip> lines); // the palette can't be touched meanwhile

    std::vector<Clip> clips, itemsVOs;
    std::vector<Needed<Image>> FaceParts;
    std::vector<Ref<Image>> AvatarParts; // one for each slot; if empty, parts stay where they land
    Ref<Animator> ProgressBtn;           // the button that saves the face; moves after many changes, to be noticed
    Gender customType = Gender::ABM_Boy;

    Face progress{-1, -1, -1, -1};
    std::array<Ref<AllAboutMeDrag>, std::tuple_size_v<Face>> _worn;
    int DraggedItemsCount = 0;

    DESCRIBE(PlayAudios, DragLock, clips, itemsVOs, FaceParts, AvatarParts, ProgressBtn, customType, PlayVO,
             SaveProgress)
};

/// Wins when every part of the body is in its place.
class BodyParts_Mgr final : public Component {
public:
    void DragCount();

private:
    std::vector<Ref<Object>> DragPlaces;
    size_t count = 0;

    DESCRIBE(BodyParts_Mgr, Component, DragPlaces, DragCount)
};

/// Anchors its object to its parent, so that it grows and shrinks with the parent from now on.
class SelectedItem final : public Component {
public:
    void SetPosition();

    DESCRIBE(SelectedItem, Component, SetPosition)
};

}
