#include "content/activity/tests/playing_activity.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "core/audio/audio_manager.h"

using Speakers = PlayingActivity;

/// A child who can't read yet can hear everything.
TEST_F(Speakers, WordsPicturesAndBoxesSpeakWhenTapped)
{
    const std::string box = PlayableInput<DropInBoxInput>(Content("DropInBox_1"))->_droptemplateOptions[0]._audioKey;
    const std::pair<const char*, std::vector<std::string>> speakers[] = {
        {"Dash_1", {"Say", "ImageOption"}},
        {"PronounSelection_1", {"Say"}},
        {"ShapeEndLetter_1", {"Say", "ImageOption"}},
        {"LetterSelection_1", {"Say", "Lens", "ImageOption"}},
        {"Emphasis_1", {"Say"}},
        {"TaskheelTemplate_1", {"Say", "PictureCard"}},
        {"CWG_1", {"PictureCard"}},
        {"CWDRAG_1", {"First"}},
        {"DabIt_1", {"Hint", "TextOption"}},
        {"DropInBox_1", {box}},
    };
    for (const auto& [content, names] : speakers) {
        Play(Content(content));
        RunUntilReady();
        Run(1);
        for (const std::string& name : names) {
            SCOPED_TRACE(std::string(content) + ": " + name);
            AudioManager::instance()->StopFeedbackSfx();
            Run(0.7f);
            TapSeen(name);
            RunUntil([] { return AudioManager::instance()->IsFeedbackSourcePlaying(); });
        }
        _canvases->Destroy();
        Run(0.1f);
    }
}
