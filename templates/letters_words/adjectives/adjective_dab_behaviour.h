#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/nudge.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}
class BaseOption;

namespace adjectives {

/// Shows six cards around a card in the middle. The child has to find the card that goes with the middle one, and may
/// tap until it is found. Then the next card appears in the middle.
class AdjectiveDabBehaviour final : public AbstractTemplateBehaviour<AdjectiveDabInput> {
public:
    void GameOver() { ShowResult(); }

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    void CreatePage(const AdjectivePage& page);
    BaseOption& CreatePrefab(Object& place, std::string_view key, bool isText);
    void LoadQuestion(const HeadingWordPair& pair);
    Routine Ask(HeadingWordPair pair, bool isLast);
    void Validate(BaseOption& option);
    void ClearPage();

    std::vector<Needed<Object>> _positions; // the places of the six cards; a card is as large as its place
    Needed<Object> _questionPosition;
    Needed<Text> _questionTextInCenter; // the picture's word, if the middle card shows a picture
    Needed<Object> _textOptionCircle, _imageOptioncircle;

    std::vector<Ref<BaseOption>> _optionsList;
    Ref<BaseOption> _centerOption;
    Ref<BaseOption> _option; // the tapped card
    Nudge _nudge;

    DESCRIBE(AdjectiveDabBehaviour, AbstractTemplateBehaviour<AdjectiveDabInput>, _positions, _questionPosition,
             _questionTextInCenter, _textOptionCircle, _imageOptioncircle, GameOver)
};

}
