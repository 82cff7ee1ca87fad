#include "games/adventure/home/character_switch.h"
#include "core/extensions/collections.h"
#include <algorithm>

namespace adventure {

COMPONENT(CharacterSwitch);

void CharacterSwitch::Open(int page)
{
    const int pages = int(Dots.size());
    _currentPos = NearestPlace(page, size_t(pages));
    BlockLevel->SetAnchored({-_step * float(_currentPos), BlockLevel->Anchored()._y});
    for (int i = 0; i < pages; ++i) {
        Dots.at(size_t(i))->SetTint(i == _currentPos ? _dotColour : Colour{1, 1, 1, 0.5f});
        Dots.at(size_t(i))->Owner().SetSize(i == _currentPos ? Point{38, 38} : Point{28, 28});
    }
    _btnNext->SetUsable(_currentPos < pages - 1);
    _btnPre->SetUsable(_currentPos > 0);
}

}
