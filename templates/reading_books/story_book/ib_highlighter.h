#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace story_book {

class IBTemplateCharacter;
class IBTemplatePaper;
class IBTemplateWord;

/// A narrated line of the open pages.
struct HighlightData {
    std::string _audioUrl;
    /// The start of the line, the start of each word, and the end, in seconds. If empty, letter after letter lights up.
    std::vector<float> _timeLine;
    std::vector<Ref<IBTemplateWord>> _words;        // in reading order
    std::vector<Ref<IBTemplateCharacter>> _letters; // in reading order
};

/// Reads the open pages aloud, line by line, and shows where the voice is.
class IBHighlighter final : public Component {
public:
    /// Stops the voice. The right page must be the first in the list.
    void PrepareHighlightData(const std::vector<Ref<IBTemplatePaper>>& pages);
    bool HasLines() const { return !_pageHLData.empty(); }
    bool IsPlaying() const { return _isPlaying; }

    void PlayHighlighter(float delay = 0); // from where it stopped
    void PauseHighlighter();
    void ResumeHighlighter(); // only if it was paused
    void StopHighlighter();   // also returns to the first line

    Event<bool> PlayingChanged;
    Event<> ReadToEnd;

private:
    void OnDisable() override { StopHighlighter(); }
    void Silence();
    void SetPlaying(bool isPlaying);
    Routine Narrate(float delay);
    Routine NarrateLine(Clip voice);
    void AudioProgressListerByWord(float time);
    void AudioProgressListerByLine(float time, float length);
    void SweepTo(float part);

    std::vector<HighlightData> _pageHLData;
    size_t _currentLine = 0;
    size_t _nextWord = 0;
    float _currentAudioTime = 0;
    bool _isPlaying = false;
    bool _isPaused = false;
    bool _isLineComplete = false;
    Ref<Job> _narration;

    DESCRIBE(IBHighlighter, Component)
};

}
