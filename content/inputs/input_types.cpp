#include "backend/services/template_inputs.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/ocr_book.h"
#include "content/inputs/questions_inputs.h"
#include "content/inputs/reading_books_inputs.h"

template <class T>
static void Declare(ContentType type)
{
    TemplateInputs::Declare(type, []() -> TemplateInputs* { return new TemplateInputsOf<T>; });
}

/// A new file from the school is read as these records before it takes the place of the old one.
static const bool areDeclared = [] {
    using enum ContentType;
    Declare<DabitTemplate>(DabIt);
    Declare<MasFemInput>(MasFem);
    Declare<DashInput>(Dash);
    Declare<SelectPronounInputs>(PronounSelection);
    Declare<FindLetterInputs>(LetterSelection);
    Declare<DabitTemplate>(DabitStartWith);
    Declare<DashInput>(DashShortSound);
    Declare<PhonicBookData>(PhonicBook);
    Declare<MemoryGameInput>(MemoryPun);
    Declare<MemoryGameInput>(MemoryOpposite);
    Declare<LetterShapesInput>(ShapeEndLetter);
    Declare<AdjectiveDabInput>(AdjectiveDab);
    Declare<ComposeTemplateInput>(ComposeWords);
    Declare<AnalyseWordsInput>(AnalyzeWords);
    Declare<PBookWordsInput>(PBookWords);
    Declare<PBookQuestionsInput>(PBookQuestions);
    Declare<EmphasisInput>(Emphasis);
    Declare<DropInBoxInput>(DropInBox);
    Declare<AssessmentInput>(Assessment);
    Declare<BaseTemplate>(Lesson);
    Declare<MCQInput>(MCQ);
    Declare<ComposeWordsGridInput>(CWG);
    Declare<SortingTemplateInput>(Sorting);
    Declare<ComposeWordsDragInput>(CWDRAG);
    Declare<MatchingOptionsInput>(MatchingOptions);
    Declare<ReadingTemplateInput>(Reading);
    Declare<TaskheelTemplateInput>(TaskheelTemplate);
    Declare<ScanPhotoInput>(ScanPhoto);
    Declare<WritingSentenceInput>(WritingSentence);
    Declare<ListeningTemplateInput>(ListeningTemplate);
    Declare<TracingTemplateInput>(TracingTemplate);
    Declare<WordsGameInput>(WordsGames);
    Declare<PictureOrderingInput>(PictureOrdering);
    Declare<InteractiveVideoInput>(InteractiveVideoTemplate);
    Declare<StaticTemplateInput>(StaticTemplate);
    Declare<SpeakingTemplateInput>(SpeakingTemplate);
    Declare<InteractiveEbooksInput>(InteractiveEbooks);
    Declare<StaticToolTemplateInput>(StaticToolTemplate);
    Declare<Interactive3DBooksOCRDataInput>(Interactive3DBooksOCRData);
    return true;
}();
