#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/nudge.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Grid;
}
class TDrag;
class TDrop;

namespace drop_in_box {

class CardForDropInBox;
class ContainerHandlerDropInBox;

/// The child puts each word into the box where it belongs. Some words belong in no box.
class DropInBoxTemplateBehaviour final : public AbstractTemplateBehaviour<DropInBoxInput> {
public:
    void OnPressCard(Ref<Button> box); // called when the child taps a box, not a card: says the box's name

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    void MakeBoxes();
    void MakeCards();
    void MakeCard(int id, const std::string& wordKey);
    void DealCards();
    void OnCardDropped(bool status, TDrag& card, TDrop& box);
    bool TradesWithTwin(TDrag& card, int box) const;
    bool IsDone() const;

    Needed<Object> _draggablePrefab;  // hidden; each card is a copy of it
    Needed<Object> _dropOptionPrefab; // hidden; each box is a copy of it
    Needed<Object> _dropOptionContainer;
    Ref<Object> _dragZone;
    Needed<Grid> _cardsParent;
    std::vector<Colour> _boxColours; // the first box gets the first colour, and so on

    int _currentPageMatchedCount = 0;
    std::vector<Ref<CardForDropInBox>> _listOfOptionsCreated;
    std::vector<Ref<ContainerHandlerDropInBox>> _containerHandlerDropInBoxes;
    Nudge _nudge;

    DESCRIBE(DropInBoxTemplateBehaviour, AbstractTemplateBehaviour<DropInBoxInput>, _draggablePrefab, _dropOptionPrefab,
             _dropOptionContainer, _dragZone, _cardsParent, _boxColours, OnPressCard)
};

}
