#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"

class ImageCache;

namespace compose_words_grid {

class CWGGridCreator;

/// Shows a grid of nine cells. Three of them are the right answers, and form a row, a column or a diagonal. The child
/// taps these three cells in any order. After a wrong tap, the child has to start again.
class ComposeWordsGridTemplateBehaviour final : public AbstractTemplateBehaviour<ComposeWordsGridInput> {
public:
    void SayPicture(); // called when the child taps the picture beside the grid

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    const GridPage& Page() const { return ActivityInput()._gridPages.at(size_t(Progress().ActivePage)); }
    void CreatePage();
    void OnPressCell(const IActivityOption& cell);
    void WrongAttempt();
    bool IsWon() const { return correctCount == int(Page()._gridCellsAnswers.size()); }
    bool IsLost() const { return wrongCount == ConfigParams().allowedAttempts; }
    Routine WinScreen();
    Routine LostAndFinish();

    Needed<CWGGridCreator> _gridCreator;
    Needed<Object> _picture;       // the picture beside the grid; some pages have none
    Needed<ImageCache> _gridImage; // loads the image that _picture shows
    Needed<Object> _inputBlocker;  // while it is shown, the child can't touch anything else
    float _besidePicture = 0;      // x position of the grid on pages with a picture
    int correctCount = 0;          // right taps since the last wrong one
    int wrongCount = 0;

    DESCRIBE(ComposeWordsGridTemplateBehaviour, AbstractTemplateBehaviour<ComposeWordsGridInput>, _gridCreator,
             _picture, _gridImage, _inputBlocker, _besidePicture, SayPicture)
};

}
