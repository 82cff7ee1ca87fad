#include "templates/questions/matching/matching_options_cell.h"
#include "content/themes/theme_color_target.h"

namespace matching {

COMPONENT(MatchingOptionsCellDot);
COMPONENT(MatchingOptionsCell);

void MatchingOptionsCell::Populate(const PairItem& item, int position, Colour dotColour)
{
    Owner()._name = Name(item._key);
    _data->Populate(item);
    _dotComponent->_image->SetTint(dotColour);
    _dotComponent->Get<ThemeColorTarget>()->AddIndexToObjectId(position + 1);
}

}
