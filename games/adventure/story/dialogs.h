#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/adventure/bosses/boss_manager.h"

namespace adventure {

/// One line of a conversation.
struct Dialogs {
    Picture leftIcon, rightIcon;
    bool isLeftFirst = false; // true: the left figure says it
    std::string messages;
    Clip soundMessages;
    DESCRIBE_RECORD(Dialogs, leftIcon, rightIcon, isLeftFirst, messages, soundMessages)
};

/// The faces of one hero.
struct PlayerImage {
    int ID = 0;
    Picture Normal, Cry, Sad, Smile, Angry;
    DESCRIBE_RECORD(PlayerImage, ID, Normal, Cry, Sad, Smile, Angry)
};

class DialogPlayerImages final : public Component {
public:
    static inline Ref<DialogPlayerImages> Instance;
    const PlayerImage* GetListImage(int ID) const;

private:
    void OnCreate() override { Instance = this; }
    std::vector<PlayerImage> _listPlayerImage;

    DESCRIBE(DialogPlayerImages, Component, _listPlayerImage)
};

/// Stops the hero for a conversation when he comes by. It may show a boss before that, and begin the fight afterwards.
class DialogUITrigger final : public TriggerEvent {
public:
    static inline Ref<DialogUITrigger> Talking; // the trigger that holds the hero now

    void OnContactPlayer() override;
    Routine FinishDialog();

private:
    Routine Talk();
    Routine NarrowView();

    std::vector<Dialogs> _dialogs, _talkAgainDialogs;
    bool _canTalkAgain = false, _isFinishLevel = false, _disableWhenDone = false, _isFirstTalk = true;
    bool _givePlayerAKey = false, _hideBossOnStart = false, _activeBoss = false;
    Ref<Object> _keyItem, _showBossEffect;
    Ref<BossManager> _bossObject;
    Clip _soundDetectPlayer, _bossVisibleSound;
    bool _setCameraLimitMin = true, _setCameraLimitMax = true;
    float _limitLeftPos = -3, _limitRightPos = 7;

    DESCRIBE(DialogUITrigger, TriggerEvent, _dialogs, _talkAgainDialogs, _canTalkAgain, _isFinishLevel,
             _disableWhenDone, _givePlayerAKey, _hideBossOnStart, _activeBoss, _keyItem, _showBossEffect, _bossObject,
             _soundDetectPlayer, _bossVisibleSound, _setCameraLimitMin, _setCameraLimitMax, _limitLeftPos,
             _limitRightPos, OnContactPlayer)
};

/// The panel of a conversation: two faces, and one bubble at a time.
class DialogManager final : public Component {
public:
    static inline Ref<DialogManager> Instance;

    void StartDialog(std::vector<Dialogs> dialog, Object* obj, bool disableWhenDone, bool isFinishLevel,
                     DialogUITrigger* currentTrigger);
    void Next();
    void Skip();
    void SayAgain() const;

    bool isWorking = false;

private:
    void OnCreate() override;
    Picture FaceOrHero(Picture face) const;

    Needed<Object> Panel, Container, RightDialog, LeftDialog;
    Ref<Object> _currentDialogue, _talkingGuy;
    Needed<Image> _leftIconImage, _rightIconImage;
    Colour _colorNoTalk;
    std::vector<Dialogs> _dialogs;
    size_t _currentDialog = 0; // the next line
    bool _disableWhenDone = true, _isFinishLevel = false;
    Ref<DialogUITrigger> _currentTrigger;

    DESCRIBE(DialogManager, Component, Panel, Container, RightDialog, LeftDialog, _leftIconImage, _rightIconImage,
             _colorNoTalk, Next, Skip, SayAgain)
};

/// A single bubble before a conversation. The first call of Next shows its text, the second one removes the bubble and
/// goes on with the DialogManager's conversation.
class DialogHandler final : public Component {
public:
    void Init(std::string message, bool isRightTop, Clip soundMessages);
    void Next();
    void Skip();

private:
    void OnStart() override { Next(); }

    Ref<Object> RightDialog, LeftDialog, _messageContainer;
    std::string _messages;
    bool _isRightTop = false, _hasSpoken = false;
    Clip _nextSound, _skipSound, _soundMessages;

    DESCRIBE(DialogHandler, Component, RightDialog, LeftDialog, _messageContainer, _messages, _isRightTop, _nextSound,
             _skipSound, _soundMessages, Next, Skip)
};

}
