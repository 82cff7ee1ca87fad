#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The list of a page's elements, in the order in which they are drawn. Row 0 is the element behind all others.
class HierarchyView final : public Component {
public:
    void OnAddElement(StaticElementType type);
    void OnRemoveElement(int index);
    void OnElementMoveUp(int index) { Move(index, index + 1); }
    void OnElementMoveDown(int index) { Move(index, index - 1); }
    void OnSelection(int index, int previousIndex); // -1 stands for no row
    void Clean();

    Event<int> OnRowClick;

private:
    std::string GenerateRowLabel(StaticElementType type); // returns a label such as "Text 3"; no number is used twice
    Object* RowAt(int index) const;
    void Move(int from, int to);
    void Highlight(int index, bool isOn);

    Needed<Object> container;
    std::vector<Ref<Object>> staticElementsRowsPrefab; // one pattern for each StaticElementType; new rows are copies
    int _made[4] = {};                                 // how many rows were made for each StaticElementType

    DESCRIBE(HierarchyView, Component, container, staticElementsRowsPrefab)
};
