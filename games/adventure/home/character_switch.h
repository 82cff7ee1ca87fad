#pragma once
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"

namespace adventure {

/// A row of pages, such as the pages of a map or of the help. One page is shown at a time. There is also a dot for each
/// page. Despite the name, this has nothing to do with characters.
class CharacterSwitch : public Component {
public:
    void Next() { TurnTo(_currentPos + 1); }
    void Pre() { TurnTo(_currentPos - 1); }
    void SetCurrentWorld(int world) { Open(world - 1); }

protected:
    virtual void TurnTo(int page) { Open(page); }
    void Open(int page);

private:
    void OnStart() override { Open(_currentPos); }

    Needed<Object> BlockLevel;
    std::vector<Ref<Graphic>> Dots; // one for each page
    Colour _dotColour;              // the colour of the dot for the page that is shown
    float _step = 720;
    int _currentPos = 0;
    Needed<Button> _btnNext, _btnPre;

    DESCRIBE(CharacterSwitch, Component, BlockLevel, Dots, _dotColour, _step, _btnNext, _btnPre, Next, Pre,
             SetCurrentWorld)
};

}
