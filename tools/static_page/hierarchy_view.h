#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The list of a page's elements, in the order in which they are drawn. Row 0 stands for the one behind all others.
class HierarchyView final : public Component {
public:
    void OnAddElement(StaticElementType type);
    void OnRemoveElement(int index);
    void OnElementMoveUp(int index) { Move(index, index + 1); }
    void OnElementMoveDown(int index) { Move(index, index - 1); }
    void OnSelection(int index, int previousIndex); // -1: none
    void Clean();

    Event<int> OnRowClick;

private:
    std::string GenerateRowLabel(StaticElementType type); // "Text 3"; no number is used twice
    Object* RowAt(int index) const;
    void Move(int from, int to);
    void Highlight(int index, bool isOn);

    Needed<Object> container;
    std::vector<Ref<Object>> staticElementsRowsPrefab; // by StaticElementType
    int _made[4] = {};                                 // how many were made, by StaticElementType

    DESCRIBE(HierarchyView, Component, container, staticElementsRowsPrefab)
};
