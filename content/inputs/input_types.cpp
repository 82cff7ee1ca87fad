#include "backend/services/template_types.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/ocr_book.h"
#include "content/inputs/questions_inputs.h"
#include "content/inputs/reading_books_inputs.h"

/// Declares for each template which type of record its file of inputs contains. When the school sends a new file, the
/// app accepts the file only if it contains records of this type.
static const bool areDeclared = [] {
    using enum ContentType;
    DeclareInputs<DabitTemplate>(DabIt);
    DeclareInputs<MasFemInput>(MasFem);
    DeclareInputs<DashInput>(Dash);
    DeclareInputs<SelectPronounInputs>(PronounSelection);
    DeclareInputs<FindLetterInputs>(LetterSelection);
    DeclareInputs<DabitTemplate>(DabitStartWith);
    DeclareInputs<DashInput>(DashShortSound);
    DeclareInputs<PhonicBookData>(PhonicBook);
    DeclareInputs<MemoryGameInput>(MemoryPun);
    DeclareInputs<MemoryGameInput>(MemoryOpposite);
    DeclareInputs<LetterShapesInput>(ShapeEndLetter);
    DeclareInputs<AdjectiveDabInput>(AdjectiveDab);
    DeclareInputs<ComposeTemplateInput>(ComposeWords);
    DeclareInputs<AnalyseWordsInput>(AnalyzeWords);
    DeclareInputs<PBookWordsInput>(PBookWords);
    DeclareInputs<PBookQuestionsInput>(PBookQuestions);
    DeclareInputs<EmphasisInput>(Emphasis);
    DeclareInputs<DropInBoxInput>(DropInBox);
    DeclareInputs<AssessmentInput>(Assessment);
    DeclareInputs<BaseTemplate>(Lesson);
    DeclareInputs<MCQInput>(MCQ);
    DeclareInputs<ComposeWordsGridInput>(CWG);
    DeclareInputs<SortingTemplateInput>(Sorting);
    DeclareInputs<ComposeWordsDragInput>(CWDRAG);
    DeclareInputs<MatchingOptionsInput>(MatchingOptions);
    DeclareInputs<ReadingTemplateInput>(Reading);
    DeclareInputs<TaskheelTemplateInput>(TaskheelTemplate);
    DeclareInputs<ScanPhotoInput>(ScanPhoto);
    DeclareInputs<WritingSentenceInput>(WritingSentence);
    DeclareInputs<ListeningTemplateInput>(ListeningTemplate);
    DeclareInputs<TracingTemplateInput>(TracingTemplate);
    DeclareInputs<WordsGameInput>(WordsGames);
    DeclareInputs<PictureOrderingInput>(PictureOrdering);
    DeclareInputs<InteractiveVideoInput>(InteractiveVideoTemplate);
    DeclareInputs<StaticTemplateInput>(StaticTemplate);
    DeclareInputs<SpeakingTemplateInput>(SpeakingTemplate);
    DeclareInputs<InteractiveEbooksInput>(InteractiveEbooks);
    DeclareInputs<StaticToolTemplateInput>(StaticToolTemplate);
    DeclareInputs<Interactive3DBooksOCRDataInput>(Interactive3DBooksOCRData);
    return true;
}();
