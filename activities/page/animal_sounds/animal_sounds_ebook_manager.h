#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace animal_sounds {

struct EbookQuestion {
    std::string question, audioForQuestion, audioForAnswer;
    std::vector<std::string> options;
    std::string answer;
    DESCRIBE_RECORD(EbookQuestion, question, audioForQuestion, audioForAnswer, options, answer)
};

struct Ebook {
    std::string name;
    // The numbers of the pages on which the book asks a question. The first page is page 0.
    // The length of this list matters, too. For example, if the list has three numbers, every page plays its animal
    // sound three times. If the list is empty, the book plays no animal sounds.
    std::vector<int32_t> triggerAtPageNumbers;
    std::vector<EbookQuestion> ebookQuestions;
    DESCRIBE_RECORD(Ebook, name, triggerAtPageNumbers, ebookQuestions)
};

/// Adds animal sounds to a picture book: plays a page's sound after its narration, and asks a question on some pages.
/// Put it on the book's object.
class AnimalSoundsEbookManager final : public Component {
public:
    const Ebook& GetjsonData() const { return _data; }
    void PlayBackAudio();

private:
    void OnStart() override;
    void OnPageNarrationCompleted();
    Routine OnNarationOver(int page);
    Routine Ask();

    TextFile _jsonData;
    Clip _recordedAudioFromKid;
    Needed<Object> _questionWindow;
    std::vector<Clip> AnimalSounds; // for the pages 1, 2, 3 and so on; page 0 has no animal sound
    Ebook _data;

    DESCRIBE(AnimalSoundsEbookManager, Component, _jsonData, _recordedAudioFromKid, _questionWindow, AnimalSounds,
             PlayBackAudio)
};

}
