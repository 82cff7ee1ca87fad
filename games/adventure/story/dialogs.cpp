#include "games/adventure/story/dialogs.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "games/adventure/adventure.h"
#include "games/adventure/story/text_typer.h"
#include "games/host/sound/audio_controller.h"
#include <algorithm>
#include <utility>

namespace adventure {

COMPONENT(DialogPlayerImages);
COMPONENT(DialogUITrigger);
COMPONENT(DialogManager);
COMPONENT(DialogHandler);

/// Plays the voice for a speech bubble. If the voice for the bubble before is still speaking, it is cut off.
static void Say(const Clip& voice)
{
    if (AudioController::_instance)
        AudioController::_instance->PlayClip(voice);
}

static Object& MakeBubble(const Object& original, Object& container, const std::string& message)
{
    Object& bubble = Copy(original, &container);
    bubble.GetBelow<TextTyper>()->Init(message);
    return bubble;
}

const PlayerImage* DialogPlayerImages::GetListImage(int ID) const
{
    const auto found = std::ranges::find(_listPlayerImage, ID, &PlayerImage::ID);
    return found == _listPlayerImage.end() ? nullptr : &*found;
}

// ---- the trigger ----

static void GiveControls(bool gives)
{
    ControllerInput::Instance->StopMove();
    MenuManager::Instance->TurnController(gives);
    MenuManager::Instance->TurnGUI(gives);
}

void DialogUITrigger::OnContactPlayer()
{
    if (!Talking && (_isFirstTalk || _canTalkAgain))
        Start(Talk());
}

Routine DialogUITrigger::Talk()
{
    Talking = this;
    PlaySound(_soundDetectPlayer);
    Hero().velocity._x = 0;
    GiveControls(false);
    co_await Tried(NarrowView());
    if (_hideBossOnStart) {
        _bossObject->Show();
        Spawn(_showBossEffect, PlaceOf(*_bossObject));
        PlaySound(_bossVisibleSound);
        co_await Seconds(2);
    }
    DialogManager::Instance->StartDialog(std::exchange(_isFirstTalk, false) ? _dialogs : _talkAgainDialogs, &Owner(),
                                         _disableWhenDone, _isFinishLevel, this);
}

Routine DialogUITrigger::NarrowView()
{
    const Ref<CameraFollow> camera = CameraFollow::Instance;
    if (_setCameraLimitMax)
        camera->_max._x = PlaceOf(*this)._x + _limitRightPos;
    if (!_setCameraLimitMin)
        co_return;
    camera->_min._x = PlaceOf(*this)._x - _limitLeftPos;
    GameManager::Instance->SaveCheckPoint(PlaceOf(*this)); // the last checkpoint is outside the new limits
    camera->isFollowing = false;
    Point3 goal = camera->Owner().WorldPosition();
    goal._x = camera->LeftmostPlace();
    co_await Tween::MoveToWorld(camera->Owner(), goal, 1).Ease(Ease::Linear);
    camera->isFollowing = true;
}

Routine DialogUITrigger::FinishDialog()
{
    if (std::exchange(_givePlayerAKey, false))
        Spawn(_keyItem, Hero().Centre());
    if (_activeBoss) {
        co_await Seconds(1);
        if (_bossObject)
            _bossObject->Play();
    }
    GiveControls(true);
    Talking = nullptr;
}

// ---- the panel ----

void DialogManager::OnCreate()
{
    Instance = this;
    Panel->Hide();
}

void DialogManager::StartDialog(std::vector<Dialogs> dialog, Object* obj, bool disableWhenDone, bool isFinishLevel,
                                DialogUITrigger* currentTrigger)
{
    if (std::exchange(isWorking, true))
        return;
    Panel->Show();
    _dialogs = std::move(dialog);
    _talkingGuy = obj;
    _disableWhenDone = disableWhenDone;
    _isFinishLevel = isFinishLevel;
    _currentTrigger = currentTrigger;
    Next();
}

Picture DialogManager::FaceOrHero(Picture face) const
{
    const PlayerImage* hero = DialogPlayerImages::Instance
                                  ? DialogPlayerImages::Instance->GetListImage(GlobalValue::ChosenCharacterID.Get())
                                  : nullptr;
    return face.ToText().empty() && hero ? hero->Normal : face;
}

void DialogManager::Next()
{
    if (!isWorking || _currentDialog >= _dialogs.size())
        return Skip();
    const Dialogs& line = _dialogs.at(_currentDialog++);
    if (_currentDialogue)
        _currentDialogue->Destroy();
    _currentDialogue = &MakeBubble(line.isLeftFirst ? *LeftDialog : *RightDialog, *Container, line.messages);
    SayAgain();
    _leftIconImage->SetPicture(FaceOrHero(line.leftIcon));
    _rightIconImage->SetPicture(FaceOrHero(line.rightIcon));
    _leftIconImage->SetTint(line.isLeftFirst ? Colour{} : _colorNoTalk);
    _rightIconImage->SetTint(line.isLeftFirst ? _colorNoTalk : Colour{});
}

void DialogManager::SayAgain() const
{
    if (_currentDialog > 0)
        Say(_dialogs.at(_currentDialog - 1).soundMessages);
}

void DialogManager::Skip()
{
    if (!std::exchange(isWorking, false))
        return;
    _currentDialog = 0;
    Panel->Hide();
    if (_currentTrigger)
        Start(_currentTrigger->FinishDialog()); // started here, because the trigger may be hidden at once
    if (GameManager::Instance->State == GameManager::GameState::Waiting)
        GameManager::Instance->SetGameState(GameManager::GameState::Playing);
    ShowIfThere(_talkingGuy, !_disableWhenDone);
    if (!_isFinishLevel)
        return;
    BlackScreenUI::instance->Show(1);
    GameManager::Instance->GameFinish();
}

// ---- the single bubble ----

void DialogHandler::Init(std::string message, bool isRightTop, Clip soundMessages)
{
    _messages = std::move(message);
    _isRightTop = isRightTop;
    _soundMessages = std::move(soundMessages);
}

void DialogHandler::Next()
{
    if (std::exchange(_hasSpoken, true)) {
        DialogManager::Instance->Next();
        return Destroy();
    }
    MakeBubble(_isRightTop ? *RightDialog : *LeftDialog, *_messageContainer, _messages);
    Say(_soundMessages);
    PlaySound(_nextSound);
}

void DialogHandler::Skip()
{
    PlaySound(_skipSound);
    DialogManager::Instance->Skip();
    Destroy();
}

}
