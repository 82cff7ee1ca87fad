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

/// The narration of the current page on a timeline, with a marker for each word. Times are seconds of the clip,
/// however slowly it is played.
class AudioPlayer final : public Component {
public:
    // Called by the markers.
    void UpdateWordPos(int id, float pos); // pos: 0 to 1 along the timeline
    void DeleteMarker(int num);
    void XchangeMarker1(int num); // begins to swap this word's box with another's
    void XchangeMarker2(int num); // the other word; does nothing if no swap has begun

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
    void PlayAudAndWrd(); // plays from the start; each word grows as it is read
    Routine Follow(Ref<Object> pattern);
    void PauseAudio();
    void StopAudio();
    void ShowButtons();
    void OnValueChanged();
    void SetAudPlaySpeed(float speed);

    Routine StartRecAudToWrd(); // starts or stops timing the words by hand
    void SetRecording(bool isOn);
    Routine Record();
    void TimeWord(float reaction); // seconds that the maker needs to press the key after hearing the word
    void RecAudToWrd();            // called by the button that times the next word while the narration plays
    Routine SpreadWordsAlongAudio();
    Answer<bool> MayReplaceTimes(); // asks before times get lost; also false if the page has changed by then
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
    Needed<Object> _tintBox; // copied to flash over a word; see WordBound
    Ref<Object> _cutBox;     // copied to let a word grow

    float clipLngth = 0;
    float recordPlaySpeed = 1;
    size_t wordNum = 0, _timedWords = 0; // the next word to light up, and the next to be timed
    std::optional<int> selectedMarker;   // the word whose box is to be swapped
    Ref<Job> _loading, _playing, _recording;

    DESCRIBE(AudioPlayer, Component, trans, aud, timeline, playButt, pausButt, stopButt, recordButt, audioFileName,
             _hint, _recordingHint, wordSlide, _markers, _tintBox, _cutBox, BrowseAudioClip, DeleteAudio, PlayAudio,
             PlayAudAndWrd, PauseAudio, StopAudio, OnValueChanged, SetAudPlaySpeed, StartRecAudToWrd, RecAudToWrd,
             SpreadWordsAlongAudio)
};

}
