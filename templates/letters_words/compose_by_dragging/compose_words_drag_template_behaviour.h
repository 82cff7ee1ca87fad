#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/nudge.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"

class QireloraDottedLine;
class TDrag;
class TDrop;
class ThemeColorTarget;

namespace compose_by_dragging {

class CWDragCell;
class CWWordFormedCell;

/// The child forms words that all begin with the same syllable. For each word, the child drags this syllable into an
/// empty place, then adds one of several second syllables.
class ComposeWordsDragTemplateBehaviour final : public AbstractTemplateBehaviour<ComposeWordsDragInput> {
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;
    HintSequence GetHints() override; // shows how to drag a syllable to a place that takes it

    const DragPage& Page() const { return ActivityInput()._dragPages.at(size_t(Progress().ActivePage)); }
    void CreatePage();
    void MakeSecondSyllable(const std::string& key);
    void MakePlace(int id);
    void DrawLines();
    void OnDroppedMethod(TDrag& syllable, TDrop& place);
    void WakeSecondSyllables();
    void Refuse(Object& wanted);
    Object& WantedBy(const CWWordFormedCell& place) const;
    bool AreAllFormed() const;
    void ResetPage();

    Needed<CWDragCell> _firstSyllable;
    Needed<Object> _secondSyllableContainer, _optionsCellPrefab;
    Needed<Object> _wordsFormedContainer, _answersCellPrefab;
    Needed<QireloraDottedLine> _dottedLine;
    Needed<ThemeColorTarget> _dottedLineColor;

    std::vector<Ref<CWDragCell>> _secondSyllables;
    std::vector<Ref<CWWordFormedCell>> _words;
    std::vector<Ref<Object>> _lines;
    bool _canDragSecondSyllables = false; // true once the child has put the first syllable into a place
    Nudge _nudge;

    DESCRIBE(ComposeWordsDragTemplateBehaviour, AbstractTemplateBehaviour<ComposeWordsDragInput>, _firstSyllable,
             _secondSyllableContainer, _optionsCellPrefab, _wordsFormedContainer, _answersCellPrefab, _dottedLine,
             _dottedLineColor)
};

}
