#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "tools/ocr/book/draft.h"

namespace engine {
class Slider;
class Speaker;
class Text;
class Toggle;
}

namespace ocr {

class PageLoader;

/// The panel that plays the narration of the current page, and shows it as a timeline with a marker for each word.
/// Times are seconds from the start of the clip, at its normal speed.
class AudioPlayer final : public Component {
public:
    // Called by the markers.
    void UpdateWordPos(int id, float pos); // pos: 0 to 1 along the timeline
    void DeleteMarker(int num);
    /// Chooses the first of two words that are to swap their boxes. A word's box is the rectangle around the word on
    /// the page.
    void XchangeMarker1(int num);
    void XchangeMarker2(int num); // chooses the second word, and swaps; does nothing if there is no first word

private:
    void OnCreate() override;
    PageLoader& Editor() const;
    std::vector<WordInfo>& Words() const;

    Routine BrowseAudioClip();
    Routine DeleteAudio();
    void ShowNarration();
    Routine LoadAudioClip_IE();
    void GenerateWordsSlides();

    void PlayAudio();
    void PlayAudAndWrd(); // plays from the start; each word grows when it is read
    Routine Follow(Ref<Object> pattern);
    void PauseAudio();
    void StopAudio();
    void ShowButtons();
    void OnValueChanged();
    void SetAudPlaySpeed(float speed);

    Routine StartRecAudToWrd(); // starts or stops timing the words by hand
    void SetRecording(bool isOn);
    Routine Record();
    /// Sets the next word's time to now, minus `reaction`: the seconds between hearing the word and pressing the key.
    void TimeWord(float reaction);
    void RecAudToWrd(); // called by the button that sets the next word's time while the narration plays
    Routine SpreadWordsAlongAudio();
    /// Returns true if the times of the page's words may be replaced. If there are such times already, asks the user
    /// first. Returns false if the user refuses, or if another page is shown by the time the user answers.
    Answer<bool> MayReplaceTimes();
    Routine AskToDelete(int num);
    Routine AskToSwap(int num);

    Needed<Object> trans; // the panel
    Needed<Speaker> aud;
    Needed<Slider> timeline;
    Needed<Object> playButt, pausButt, stopButt;
    Needed<Toggle> recordButt;
    Needed<Text> audioFileName;
    Needed<Object> _hint, _recordingHint;
    Needed<Object> wordSlide, _markers;
    Needed<Object> _tintBox; // a copy of this box flashes over each word as it is read
    Ref<Object> _cutBox;     // a copy of this box shows each word enlarged as it is read

    float clipLngth = 0;
    float recordPlaySpeed = 1;
    size_t wordNum = 0, _timedWords = 0; // the next word to light up, and the next one to get a time
    std::optional<int> selectedMarker;   // the first word of a swap; see XchangeMarker1
    Ref<Job> _loading, _playing, _recording;

    DESCRIBE(AudioPlayer, Component, trans, aud, timeline, playButt, pausButt, stopButt, recordButt, audioFileName,
             _hint, _recordingHint, wordSlide, _markers, _tintBox, _cutBox, BrowseAudioClip, DeleteAudio, PlayAudio,
             PlayAudAndWrd, PauseAudio, StopAudio, OnValueChanged, SetAudPlaySpeed, StartRecAudToWrd, RecAudToWrd,
             SpreadWordsAlongAudio)
};

}
