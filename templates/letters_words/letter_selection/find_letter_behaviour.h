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

/// Shows a word and a letter. The child has to tap this letter everywhere in the word. If the child taps a wrong letter
/// and has no attempt left, the right places are shown.
class FindLetterBehaviour final : public AbstractTemplateBehaviour<FindLetterInputs> {
public:
    // These functions are called when the child taps the speaker button, or the magnifying glass that shows the letter.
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
    /// The magnifying glass, which shows the letter to look for. Assessments without feedback don't give this help:
    /// there, only the instruction names the letter.
    Needed<Object> _glass;
    Needed<Text> _soughtLetter;

    Ref<IActivityOption> _imageOption;
    std::vector<Ref<FindLetterSelectBehaviour>> _options;
    Ref<FindLetterSelectBehaviour> _tapped;

    DESCRIBE(FindLetterBehaviour, AbstractTemplateBehaviour<FindLetterInputs>, _displaySettings, _imageContainer,
             _charListHandler, _glass, _soughtLetter, OnSoundButtonClick, OnLetterClick)
};

}
