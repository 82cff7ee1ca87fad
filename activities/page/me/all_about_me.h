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

/// A face that the child puts together. It has four slots, for example for the eyes and the hair. The array says
/// which part is in each slot: the part's index among all parts of the page, or -1 if the slot is empty.
using Face = std::array<int, 4>;

/// The child puts a face together from parts. There is one page for a boy's face and one for a girl's, and two buttons
/// to choose between them. If isBodyParts is true, there is only one page, on which the child puts a body together.
class AllAboutMeTemplate final : public PagedActivity {
public:
    /// The faces that haven't been saved yet; kept while the child looks at the other page.
    std::map<Gender, Face> _unsaved;

    void LoadPage(int num);
    void Celebrate() const; // plays the sound of the Speaker on this object, if there is one

    bool isBodyParts = false;

private:
    void OnStart() override;
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }

    std::vector<Ref<Object>> Pages;
    Ref<Animator> BoyBtn, GirlBtn; // only the chosen page's button is animated

    DESCRIBE(AllAboutMeTemplate, PagedActivity, isBodyParts, Pages, BoyBtn, GirlBtn, LoadPage)
};

/// A part of the face or body. The child drags it from the palette, where all parts are offered, to its slot. The
/// inherited member `index` is the number of this slot, counted from 1.
class AllAboutMeDrag final : public DraggableObjectParent {
public:
    void StartDrag() override { StartDrag_AllAboutMe(); }
    void EndDrag();
    void ReturnItemToPos(); // called when another part takes its slot
    /// Praises the child, then opens the next page. A data file can call this when the last part is in its slot.
    Routine GoToNextPage();

    int secondaryIndex = 0; // the part's index in PlayAudios::FaceParts

private:
    void OnTweenEndOnCorrectAns() override;

    bool isWorldSpaceDrag = false;

    DESCRIBE(AllAboutMeDrag, DraggableObjectParent, secondaryIndex, isWorldSpaceDrag, EndDrag, ReturnItemToPos,
             GoToNextPage)
};

/// Manages one page. It says the names of the parts in the palette, and saves the face for the next time the activity
/// is played.
class PlayAudios final : public DragLock {
public:
    void PlayVO(int part);
    /// Shows the part in its slot on the face. If another part was in the slot, that part returns to the palette.
    void Wear(AllAboutMeDrag& part);
    void SaveProgress();

private:
    void OnStart() override;
    void RetrieveProgress();
    void ShowOnFace(size_t slot, int part);
    std::string KeyOf(size_t slot) const;
    Routine Say(std::vector<Clip> lines); // meanwhile the child can't touch the palette

    std::vector<Clip> clips, itemsVOs;
    std::vector<Needed<Image>> FaceParts;
    /// One picture on the face for each slot. When the child has dropped a part on its slot, the part disappears, and
    /// this picture shows it instead. If the list is empty, the part itself stays on the slot.
    std::vector<Ref<Image>> AvatarParts;
    /// The button that saves the face. After many changes it moves, so that the child notices it.
    Ref<Animator> ProgressBtn;
    Gender customType = Gender::ABM_Boy;

    Face progress{-1, -1, -1, -1};
    std::array<Ref<AllAboutMeDrag>, std::tuple_size_v<Face>> _worn;
    int DraggedItemsCount = 0;

    DESCRIBE(PlayAudios, DragLock, clips, itemsVOs, FaceParts, AvatarParts, ProgressBtn, customType, PlayVO,
             SaveProgress)
};

/// Shows the win screen when every part of the body is in its place.
class BodyParts_Mgr final : public Component {
public:
    void DragCount(); // call it whenever a part has reached its place

private:
    std::vector<Ref<Object>> DragPlaces;
    size_t count = 0;

    DESCRIBE(BodyParts_Mgr, Component, DragPlaces, DragCount)
};

/// After a call of SetPosition(), this component's object grows and shrinks together with its parent object. The call
/// may also move the object, because it sets Object::Anchored() to (0, 0). The app's own data files don't use this
/// component, but those of the schools may.
class SelectedItem final : public Component {
public:
    void SetPosition();

    DESCRIBE(SelectedItem, Component, SetPosition)
};

}
