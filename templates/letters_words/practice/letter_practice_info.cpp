#include "templates/letters_words/practice/letter_practice_info.h"
#include "content/activity/text_layout/text_in_layout.h"
#include "content/hints/choices.h"
#include "core/arabic/rtl_text.h"
#include "engine/sound/speaker.h"
#include "engine/ui/groups.h"

namespace practice {

COMPONENT(LetterPracticeInfo);
COMPONENT(MarkPlace);

HintSequence LetterPracticeInfo::GetHints()
{
    if (!_letterDrag || _letterDrag->IsPlaced())
        return PointAtChoices(*Owner().Parent());
    return HintSequence().Add(Hint::FromComponents({&_letterDrag->Owner(), _correctLetterTransform.Get()}));
}

void LetterPracticeInfo::FindMistakes(std::vector<std::string>& mistakes) const
{
    const Maybe<LetterDragHandler> letter = Owner().GetBelow<LetterDragHandler>();
    if (!letter)
        return; // exercises that show a whole word have no letter to drag
    const Ref<Object>& place = letter->_targetTransform ? letter->_targetTransform : _correctLetterTransform;
    if (_letterDrag.Get() != &*letter)
        mistakes.push_back("_letterDrag must be the letter below this object, " +
                           std::string(letter->Owner().NameText()));
    if (!place || &*place == &Owner())
        mistakes.push_back("_correctLetterTransform must be another object: the place of the letter");
}

void MarkPlace::OnStart()
{
    _word->ShowTxtInLayout(_text);
    LayoutGroup::LayOutNow(_word->Owner());
    const std::vector<Ref<RtlText>>& letters = _word->Letters();
    if (size_t(_letter) >= letters.size())
        return LogError("The word of the exercise has no such letter");
    RtlText& letter = *letters.at(letters.size() - 1 - size_t(_letter));
    const Rectangle ink = InkOf(letter);
    const float away = Owner().Size()._y / 2;
    const float height = _isBelow ? ink._y - away : ink._y + ink._height + away;
    Owner().SetWorldPosition(letter.Owner().ToWorld({ink._x + ink._width / 2, height, 0}));
}

}
