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
    // The pages that ask a question, counted from 0. The list has a second effect: every page plays its animal sound as
    // often as the list has entries.
    std::vector<int32_t> triggerAtPageNumbers;
    std::vector<EbookQuestion> ebookQuestions;
    DESCRIBE_RECORD(Ebook, name, triggerAtPageNumbers, ebookQuestions)
};

/// Belongs on a picture book: plays a page's animal sound after its narration, and on some pages asks a question.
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
    std::vector<Clip> AnimalSounds; // from page 1 on
    Ebook _data;

    DESCRIBE(AnimalSoundsEbookManager, Component, _jsonData, _recordedAudioFromKid, _questionWindow, AnimalSounds,
             PlayBackAudio)
};

}
