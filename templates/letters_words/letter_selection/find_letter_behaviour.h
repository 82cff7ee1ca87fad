#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"
#include "templates/letters_words/letter_selection/find_letter_select_behaviour.h"

namespace engine {
class Text;
}
class CharListHandler;

namespace letter_selection {

/// The child looks for a letter in a word, and taps it wherever it occurs. Once the attempts are used up, a wrong tap
/// reveals all its places.
class FindLetterBehaviour final : public AbstractTemplateBehaviour<FindLetterInputs> {
public:
    // Bound to the speaker and the magnifying glass.
    void OnSoundButtonClick() { PlayWordAudio(Page()._word); }
    void OnLetterClick() { PlayWordAudio(Page()._letter); }

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    const FindLetterInput& Page() const { return ActivityInput()[PageIndex()]; }
    bool IsRight(const FindLetterSelectBehaviour& tile) const;
    void PresentQuestion();
    void OnIndexClicked(FindLetterSelectBehaviour& tile);
    Routine LetChildSearch();
    Routine Reveal();

    CharDisplayDataHandler _displaySettings;
    Needed<Object> _imageContainer;
    Needed<CharListHandler> _charListHandler;
    Needed<Object> _glass; // shows the letter to look for; hidden in baseline and summative assessments
    Needed<Text> _soughtLetter;

    Ref<IActivityOption> _imageOption;
    std::vector<Ref<FindLetterSelectBehaviour>> _options;
    Ref<FindLetterSelectBehaviour> _tapped;

    DESCRIBE(FindLetterBehaviour, AbstractTemplateBehaviour<FindLetterInputs>, _displaySettings, _imageContainer,
             _charListHandler, _glass, _soughtLetter, OnSoundButtonClick, OnLetterClick)
};

}
