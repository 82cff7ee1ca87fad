#include "templates/reading_books/story_book/ib_highlighter.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "core/extensions/done.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "templates/reading_books/story_book/ib_template_paper.h"
#include "templates/reading_books/story_book/ib_template_word.h"
#include <algorithm>
#include <memory>

namespace story_book {

COMPONENT(IBHighlighter);

static float Tenths(float seconds) { return IBEditorUtils::Truncate(seconds, 1); }

/// Uses the line's time markers only if their number is right: one for each word, and two for the start and end of the
/// line.
static HighlightData DataOf(const IBTemplatePaper& page, size_t lineIndex)
{
    const IEbookLineData& line = page.paperData._lineData[lineIndex];
    HighlightData data{IBEditorUtils::GetAudioUrl(line._audioFile), {}, page.WordsOf(lineIndex), {}};
    if (line._timeLine.size() == data._words.size() + 2)
        for (const IEbookTimeLine& marker : line._timeLine)
            data._timeLine.push_back(Tenths(marker._timeInSeconds));
    for (const Ref<IBTemplateWord>& word : data._words)
        data._letters.insert(data._letters.end(), word->GetTextList().rbegin(), word->GetTextList().rend());
    return data;
}

void IBHighlighter::PrepareHighlightData(const std::vector<Ref<IBTemplatePaper>>& pages)
{
    StopHighlighter();
    _pageHLData.clear();
    for (const Ref<IBTemplatePaper>& page : pages)
        for (size_t line = 0; line < page->paperData._lineData.size(); ++line)
            if (!page->paperData._lineData[line]._audioFile.empty())
                _pageHLData.push_back(DataOf(*page, line));
}

// ---- on and off ----

void IBHighlighter::PlayHighlighter(float delay)
{
    if (_isPlaying || !HasLines())
        return;
    if (_currentLine == _pageHLData.size())
        StopHighlighter();
    _isPaused = false;
    SetPlaying(true);
    _narration = Start(Narrate(delay));
}

/// Stops the voice and remembers its position. The audio player is then free for an activity that the child opens.
void IBHighlighter::PauseHighlighter()
{
    if (!_isPlaying)
        return;
    Silence();
    _isPaused = true;
}

void IBHighlighter::ResumeHighlighter()
{
    if (_isPaused)
        PlayHighlighter();
}

void IBHighlighter::StopHighlighter()
{
    Silence();
    _isPaused = false;
    _currentLine = _nextWord = 0;
    _currentAudioTime = 0;
    for (const HighlightData& line : _pageHLData)
        for (const Ref<IBTemplateCharacter>& letter : line._letters)
            if (letter)
                letter->SetEnableStatus(false);
}

static void ReleaseAudioPlayer()
{
    if (AudioManager* audio = AudioManager::instance()) {
        audio->StopAudioPlayer();
        audio->_audioPlayerListener = nullptr;
    }
}

void IBHighlighter::Silence()
{
    Stop(_narration);
    if (!_isPlaying)
        return;
    ReleaseAudioPlayer();
    SetPlaying(false);
}

void IBHighlighter::SetPlaying(bool isPlaying)
{
    _isPlaying = isPlaying;
    PlayingChanged.Raise(isPlaying);
}

// ---- narration ----

static Answer<Clip> Fetch(std::string address)
{
    const auto fetched = std::make_shared<Clip>();
    co_await Done([&](Action then) {
        VoiceOverHandler::instance()->GetAudioClip(address, [fetched, then](Clip clip) {
            *fetched = clip;
            then();
        });
    });
    co_return *fetched;
}

Routine IBHighlighter::Narrate(float delay)
{
    co_await Seconds(delay);
    for (; _currentLine < _pageHLData.size(); ++_currentLine) {
        const Clip voice = co_await Fetch(_pageHLData[_currentLine]._audioUrl);
        if (voice)
            co_await NarrateLine(voice);
        if (_pageHLData[_currentLine]._timeLine.empty())
            SweepTo(1);
        _nextWord = 0;
        _currentAudioTime = 0;
    }
    SetPlaying(false);
    ReadToEnd.Raise();
    _narration = After(0.5f, [this] { StopHighlighter(); });
}

Routine IBHighlighter::NarrateLine(Clip voice)
{
    const std::vector<float> markers = _pageHLData[_currentLine]._timeLine;
    const bool isByWord = !markers.empty();
    AudioManager& audio = *AudioManager::instance();
    _isLineComplete = false;
    audio.StopFeedbackSfx();
    audio._audioPlayerListener = While(this, [this, isByWord](float time, float length) {
        isByWord ? AudioProgressListerByWord(time) : AudioProgressListerByLine(time, length);
    });
    audio.PlayAudioOnAudioPlayer(voice, While(this, [this] { _isLineComplete = true; }),
                                 std::max(_currentAudioTime, isByWord ? markers.front() : 0));
    co_await Until([this] { return _isLineComplete; });
    ReleaseAudioPlayer();
}

/// Called again and again while the voice plays. Each call highlights at most one word. If several words are due, the
/// next calls highlight the others.
void IBHighlighter::AudioProgressListerByWord(float time)
{
    const HighlightData& line = _pageHLData[_currentLine];
    _currentAudioTime = Tenths(time);
    if (line._timeLine[_nextWord + 1] > _currentAudioTime)
        return;
    if (_nextWord < line._words.size())
        line._words[_nextWord++]->Pop();
    else
        _isLineComplete = true;
}

void IBHighlighter::AudioProgressListerByLine(float time, float length)
{
    _currentAudioTime = time;
    SweepTo(length > 0 ? time / length : 1);
}

void IBHighlighter::SweepTo(float part)
{
    const auto& letters = _pageHLData[_currentLine]._letters;
    for (size_t i = 0; i < size_t(Clamp(part, 0, 1) * float(letters.size())); ++i)
        letters[i]->SetEnableStatus(true);
}

}
