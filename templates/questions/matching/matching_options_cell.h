#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/pointer.h"
#include "templates/questions/matching/pair_item.h"

namespace engine {
class Graphic;
}

namespace matching {

enum class DotState { unSelected, selected, connected, completed };

/// The dot of a card, at which lines begin and end. The area that the child can touch is larger than the visible dot.
class MatchingOptionsCellDot final : public Component,
                                     public HearsDown,
                                     public HearsEnter,
                                     public HearsUp,
                                     public BeginsHere,
                                     public TakenFromBeside {
public:
    Event<> Pressed, Entered;
    Event<bool> Released; // passes false if the touch was cancelled
    DotState _state = DotState::unSelected;
    int _pair = 0, _group = 0; // group 0 has the first item of each pair, group 1 the second item
    Needed<Graphic> _image;

private:
    void HearDown(const PointerEvent&) override { Pressed.Raise(); }
    void HearEnter(const PointerEvent&) override { Entered.Raise(); }
    void HearUp(const PointerEvent& event) override { Released.Raise(!event._cancelled); }
    bool BeginsAt(Point) const override { return _state <= DotState::selected; }

    DESCRIBE(MatchingOptionsCellDot, Component, _image)
};

/// A card with an item, and its dot.
class MatchingOptionsCell final : public Component {
public:
    void Populate(const PairItem& item, int position, Colour dotColour);

    Event<std::string> Clicked; // passes the item's key
    Needed<MatchingOptionsCellDot> _dotComponent;

private:
    void OnClickButton() { Clicked.Raise(_data->Key()); }
    Needed<QAData> _data;

    DESCRIBE(MatchingOptionsCell, Component, _dotComponent, _data, OnClickButton)
};

}
