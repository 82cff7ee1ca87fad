#pragma once
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Button;
class Speaker;
class Text;
}

/// The question or instruction of a page, with a button to hear it. As small children can't read, it also speaks once
/// by itself, and stops if another voice begins.
class QuestionText : public Component {
public:
    void ShowQuestion(const ActivityInstruction& activityInstruction);
    void OnSoundButtonClick();
    void SayAgain();             // speaks once more without a tap; does nothing if IsOneSpeaking()
    void TakeAsHeard();          // it won't speak by itself any more until the next question
    bool MaySpeak() const;       // true if nothing covers its button and no other voice is heard
    static bool IsOneSpeaking(); // true while any QuestionText speaks by itself
    /// Waits until IsOneSpeaking() is false, then calls `say`. Use this function to say the word of a card that the
    /// child has tapped, without cutting off the question.
    ///
    /// `say` isn't called if the child taps another card meanwhile, or if `card` no longer takes touches. For `card`,
    /// you can also pass the whole exercise.
    static void SayAfterTask(Component& card, Action say);
    void Disable() { Hide(); }

    static constexpr std::string_view Gap = "{0}";      // stands for a missing word in the question's text
    static std::string WithGaps(std::string_view text); // returns the text with dots in place of each Gap

protected:
    void OnEnable() override { SpeakIfNew(); }

    Needed<Text> _questionTxt;
    Ref<Button> _soundButton;
    ActivityInstruction _activityInstruction;

private:
    void SpeakIfNew();
    Routine SpeakInTime();
    Routine Speak(Clip clip);

    Ref<Speaker> _speaker;  // if null, the question is only heard when its button is tapped
    float _speaksAfter = 1; // seconds after the question appears
    bool _isNew = false;    // true until the question has been heard
    Ref<Job> _speaking;
    static inline Ref<Speaker> _heard; // the speaker of the last QuestionText that spoke by itself

    DESCRIBE(QuestionText, Component, _questionTxt, _soundButton, _speaker, _speaksAfter, OnSoundButtonClick, Disable)
};
