#pragma once
#include "engine/core.h"
#include <memory>

// The header (HUD) is what an activity shows at the top of the screen: the Back button, the instruction and the
// progress. Activities give commands to the header, and the header raises events.

enum class HudType : int32_t { DEFAULT, INSTRUCTION_BASE, PROGRESS_BASE, LISTENING_BASE, GENERIC, None };
DESCRIBE_ENUM(HudType, DEFAULT, INSTRUCTION_BASE, PROGRESS_BASE, LISTENING_BASE, GENERIC, None)

enum class HudEvent : int32_t {
    BACK,
    INSTRUCTION_BUTTON_CLICK,
    INSTRUCTION_PLAY,
    AUDIO_LISTENING_START,
    AUDIO_LISTENING_STOP,
    AUDIO_LISTENING_FINISH
};
DESCRIBE_ENUM(HudEvent, BACK, INSTRUCTION_BUTTON_CLICK, INSTRUCTION_PLAY, AUDIO_LISTENING_START, AUDIO_LISTENING_STOP,
              AUDIO_LISTENING_FINISH)

enum class HudCommand : int32_t {
    SHOW_BACKGROUND,
    HIDE_BACKGROUND,
    HIDE_BACK_BUTTON,
    SHOW_BACK_BUTTON,
    HIDE_INSTRUCTION_BUTTON,
    SHOW_INSTRUCTION_BUTTON,
    DISABLE_SOUND_BUTTON,
    ENABLE_SOUND_BUTTON,
    SHOW_SOUND_BUTTON,
    HIDE_SOUND_BUTTON,
    SHOW_INSTRUCTION,
    HIDE_INSTRUCTION,
    DISABLE_PLAY_BUTTON,
    ENABLE_PLAY_BUTTON,
    RESET_PLAY_BUTTON,
    DISABLE_SLIDER_HANDLE,
    ENABLE_SLIDER_HANDLE,
    SHOW_AUDIO_PLAY_SLIDER,
    HIDE_AUDIO_PLAY_SLIDER,
    RESET_AUDIO_PLAY_SLIDER,
    SHOW_PROGRESS_DISPLAY,
    HIDE_PROGRESS_DISPLAY
};
DESCRIBE_ENUM(HudCommand, SHOW_BACKGROUND, HIDE_BACKGROUND, HIDE_BACK_BUTTON, SHOW_BACK_BUTTON, HIDE_INSTRUCTION_BUTTON,
              SHOW_INSTRUCTION_BUTTON, DISABLE_SOUND_BUTTON, ENABLE_SOUND_BUTTON, SHOW_SOUND_BUTTON, HIDE_SOUND_BUTTON,
              SHOW_INSTRUCTION, HIDE_INSTRUCTION, DISABLE_PLAY_BUTTON, ENABLE_PLAY_BUTTON, RESET_PLAY_BUTTON,
              DISABLE_SLIDER_HANDLE, ENABLE_SLIDER_HANDLE, SHOW_AUDIO_PLAY_SLIDER, HIDE_AUDIO_PLAY_SLIDER,
              RESET_AUDIO_PLAY_SLIDER, SHOW_PROGRESS_DISPLAY, HIDE_PROGRESS_DISPLAY)

// These records say what a header shows. Pass a record to the header's Initialize(). If you change the record later,
// call the header's Refresh().

struct BaseHudModel {
    bool showReadingIcon = false; // shows a button that opens a text to read before answering
    virtual ~BaseHudModel() = default;
};

struct InstructionalHudModel : BaseHudModel {
    std::string text;
    std::string audioFile; // path in the school's storage
};

struct ListeningHudModel : InstructionalHudModel {
    std::string listeningAudio; // full address
    // The slider begins and ends at these seconds of the recording.
    float audioMinValue = 0;
    float audioMaxValue = 1;
    bool showPlayButton = true;
};

struct ProgressHudModel : InstructionalHudModel {
    int currentValue = 0; // the present page, counted from 0
    int maxValue = 0;
};

struct GenericHudModel : ProgressHudModel {
    std::string listeningAudio;
    float audioMinValue = 0;
    float audioMaxValue = 1;
    bool showPlayButton = true;
};

class IHud {
public:
    virtual ~IHud() = default;
    Event<HudCommand> OnDoEvent; // raised after each command
    Event<HudEvent> OnHudEvent;
    virtual BaseHudModel* Model() const = 0;
    virtual void Initialize(std::shared_ptr<BaseHudModel> model) = 0;
    virtual void Refresh() = 0;
    virtual void Do(HudCommand command) = 0;
    virtual void SetInteractivity(bool value) = 0;
};
