#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/adventure/bosses/boss_manager.h"

namespace adventure {

/// One line of a conversation.
struct Dialogs {
    Picture leftIcon, rightIcon;
    bool isLeftFirst = false; // says who speaks this line, not who begins: true for the figure on the left
    std::string messages;
    Clip soundMessages;
    DESCRIBE_RECORD(Dialogs, leftIcon, rightIcon, isLeftFirst, messages, soundMessages)
};

/// The pictures of one hero's face, one for each mood.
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

/// Stops the hero when he comes by, and starts a conversation. It can let a boss appear before the conversation, and
/// begin the fight after it.
class DialogUITrigger final : public TriggerEvent {
public:
    static inline Ref<DialogUITrigger> Talking; // the trigger at which the hero is talking now; empty at other times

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

/// The panel on which a conversation is shown, with two faces, and one speech bubble at a time.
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
    size_t _currentDialog = 0; // index of the line to show next
    bool _disableWhenDone = true, _isFinishLevel = false;
    Ref<DialogUITrigger> _currentTrigger;

    DESCRIBE(DialogManager, Component, Panel, Container, RightDialog, LeftDialog, _leftIconImage, _rightIconImage,
             _colorNoTalk, Next, Skip, SayAgain)
};

/// A separate speech bubble with a single line. The first call of Next(), in OnStart, shows the line. The second call
/// removes the bubble, and continues the DialogManager's conversation if there is one.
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
