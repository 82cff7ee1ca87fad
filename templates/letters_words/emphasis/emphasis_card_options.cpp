#include "templates/letters_words/emphasis/emphasis_card_options.h"
#include "content/dragging/t_drag.h"
#include "core/arabic/tashkeel.h"
#include "engine/text/text.h"

namespace emphasis {

COMPONENT(EmphasisCardOptions);

void EmphasisCardOptions::Show(std::string_view text, std::string_view cardKey)
{
    OptionKey = cardKey;
    OnClick = [](IActivityOption& card) { card.PlayOptionAudio(nullptr); };
    constexpr const char* Tatweel = "\u0640"; // a mark needs a line: without one, fatha and kasra look alike
    _marks = LengthWithoutTashkeels(text) == 0 ? text : "";
    _txt->SetText(_marks.empty() ? std::string(text) : Tatweel + _marks + Tatweel);
    if (cardKey == "LTRS0729") {
        _txt->Owner().SetAnchored({133, -374});
        _txt->Owner().SetScale(2);
    }
}

void EmphasisCardOptions::SetPropertiesWhenDropped(Object& circle, std::string_view wordKey)
{
    Get<TDrag>()->_isDragDisabled = true;
    Owner().SetParent(circle.Parent(), Keep::Local);
    Owner().SetPosition({});
    Point3 place = circle.Position();
    if (wordKey == "LTRS0657")
        place._x *= 0.7f;
    _topLayer->SetPosition(place);
    for (const Ref<Object>& layer : {_topLayer, _bottomLayer}) {
        layer->SetScale(circle.Scale());
        layer->Get<Graphic>()->SwitchOn(false);
    }
}

}
