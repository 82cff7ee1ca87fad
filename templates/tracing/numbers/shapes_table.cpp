#include "templates/tracing/numbers/shapes_table.h"
#include "engine/motion/animator.h"
#include "templates/tracing/numbers/common_util.h"
#include "templates/tracing/numbers/screens.h"
#include <algorithm>
#include <utility>

namespace tracing {

COMPONENT(TableShape);
COMPONENT(ShapesTable);

void TableShape::OnCreate()
{
    if (ID == -1)
        ID = CommonUtil::NumberInName(Owner());
}

static void MakeMiniature(Object& numeral, int id)
{
    numeral.Get<NumberShape>()->SwitchOn(false);
    numeral.Get<NumberShape>()->ShowTracingHand(false);
    if (Object* touchable = numeral.Find("Collider"))
        touchable->Hide();
    for (Animator* animator : numeral.GetAllBelow<Animator>(Hidden::Too))
        animator->SwitchOn(false);
    for (Path* path : numeral.GetAllBelow<Path>()) {
        path->DisableStartCollider();
        if (!DataManager::HasShapePathColor(id, *path))
            continue;
        path->SetNumbersVisibility(false);
        path->FillImage().SetFill(1);
        path->FillImage().SetTint(DataManager::GetShapePathColor(id, *path));
    }
}

void ShapesTable::OpenAt(int id)
{
    for (const ShapesTable& album : All<ShapesTable>(Hidden::Too))
        lastSelectedGroup = (id - 1) / std::max(album.shapesPerGroup, 1);
}

void ShapesTable::OnEnable()
{
    CreateShapes();
    _slider->Begin(saveLastSelectedGroup ? lastSelectedGroup : 0);
}

void ShapesTable::OnLateFrame()
{
    const size_t selected = size_t(TableShape::selectedShape - 1);
    if (shapeBright && selected < shapes.size())
        shapeBright->SetWorldPosition(shapes.at(selected)->Owner().WorldPosition());
}

void ShapesTable::OnChangeGroup(int index)
{
    if (saveLastSelectedGroup)
        lastSelectedGroup = index;
}

void ShapesTable::CreateShapes()
{
    const ShapesManager* all = ShapesManager::instance();
    if (!all)
        return;
    for (Object* parent : {&*groupsParent, &*pointersParent})
        while (parent->ChildCount() > 0)
            parent->Child(0).Destroy();
    shapes.clear();
    collectedStars = 0;
    Object* group = nullptr;
    for (int i = 0; i < all->Count(); ++i) {
        if (i % std::max(shapesPerGroup, 1) == 0)
            group = &CreateGroup(i / std::max(shapesPerGroup, 1));
        CreateEntry(i + 1, *group);
    }
    collectedStarsText->SetText(std::to_string(collectedStars) + "/" + std::to_string(all->Count() * 3));
}

Object& ShapesTable::CreateGroup(int index)
{
    Object& group = Group_EnglishNumbers::CreateGroup(*_groupTemplate, *groupsParent, index, columnsPerGroup);
    group.Get<Grid>()->SwitchOn(EnableGroupGridLayout);
    if (createGroupsPointers) {
        Object& dot = Pointer::CreatePointer(index, group, *_pointerTemplate, *pointersParent);
        dot.Get<Button>()->_click.Add(this, [this, &dot] { Owner().GetAbove<UIEvents>()->PointerButtonEvent(&dot); });
    }
    return group;
}

void ShapesTable::CreateEntry(int id, Object& group)
{
    Object& entry = Copy(*_entryTemplate, &group);
    entry._name = Name("Shape-" + std::to_string(id));
    MakeMiniature(Copy(*ShapesManager::instance()->shapes.at(size_t(id - 1)), entry.Find("Content")), id);
    const auto known = entry.Get<TableShape>();
    TableShape& shape = known ? *known : entry.Add<TableShape>();
    SettingUpShape(shape, id);
    entry.Get<Button>()->_click.Add(this, [&events = *Owner().GetAbove<UIEvents>(), &entry] {
        events.AlbumShapeEvent(&entry);
        events.LoadGameScene();
    });
    shapes.push_back(&shape);
}

void ShapesTable::SettingUpShape(TableShape& entry, int id)
{
    entry.ID = id;
    entry.isLocked = id != 1 && DataManager::IsShapeLocked(id);
    entry.starsNumber = DataManager::GetShapeStars(id);
    for (const auto& [name, isShown] :
         {std::pair("Stars", !entry.isLocked), {"Cover", entry.isLocked}, {"Lock", entry.isLocked}})
        if (Object* part = entry.Find(name))
            part->SetShown(isShown);
    int star = 0;
    for (const char* name : {"Stars/FirstStar", "Stars/SecondStar", "Stars/ThirdStar"}) {
        const bool isWon = star++ < entry.starsNumber;
        if (const auto image = entry.Find<Image>(name))
            image->SetPicture(isWon ? starOn : starOff);
    }
    collectedStars += entry.starsNumber;
}

}
