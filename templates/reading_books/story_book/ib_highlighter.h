#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace story_book {

class IBTemplateCharacter;
class IBTemplatePaper;
class IBTemplateWord;

/// A line on the open pages that is read aloud.
struct HighlightData {
    std::string _audioUrl;
    /// Times in the line's recording, in seconds: first the start of the line, then the start of each word, last the
    /// end of the line. If the list is empty, the letters light up one by one, at an even pace.
    std::vector<float> _timeLine;
    std::vector<Ref<IBTemplateWord>> _words;        // in reading order
    std::vector<Ref<IBTemplateCharacter>> _letters; // in reading order
};

/// Reads the open pages aloud, line by line, and highlights the word or letter that is spoken.
class IBHighlighter final : public Component {
public:
    /// Chooses the pages that will be read aloud. If the voice is reading, it stops. The page on the right must be the
    /// first in the list.
    void PrepareHighlightData(const std::vector<Ref<IBTemplatePaper>>& pages);
    bool HasLines() const { return !_pageHLData.empty(); }
    bool IsPlaying() const { return _isPlaying; }

    void PlayHighlighter(float delay = 0); // begins to read, or goes on from where the voice was paused
    void PauseHighlighter();
    void ResumeHighlighter(); // does nothing unless PauseHighlighter() was called
    void StopHighlighter();   // the next time, the voice begins with the first line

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
