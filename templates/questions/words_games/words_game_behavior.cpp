#include "templates/questions/words_games/words_game_behavior.h"
#include "content/activity/abstract_game_behavior.h"
#include "content/activity/options/text_option.h"
#include "content/inputs/questions_inputs.h"
#include "content/inputs/wrong_answers.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/collections.h"
#include "core/extensions/done.h"
#include "engine/scene/screen.h"
#include "engine/scene/tried.h"
#include "templates/questions/words_games/controls.h"
#include "templates/questions/words_games/view_fitting.h"
#include <algorithm>

namespace words_games {

COMPONENT(AutoDirectionalMovement);

void WordsGamePlayerController::Move(Point3 direction)
{
    const float edge = std::max(HalfOfView()._x - _characterHalfWidth * Owner().Scale()._x, 0.f);
    Point3 place = Owner().Position() + direction * (Time::Frame() * _speed);
    place._x = std::clamp(place._x, -edge, edge);
    Owner().SetPosition(place);
}

void AutoDirectionalMovement::OnFrame()
{
    Owner().SetPosition(Owner().Position() + _direction * (speed * Time::Frame()));
}

// ---- the beginning ----

void WordsGameBehavior::OnCreate()
{
    if (AudioManager* audio = AudioManager::instance())
        audio->PlayGameMusic(_audioEffects.backgroundMusic);
}

void WordsGameBehavior::OnDestroy()
{
    if (AudioManager* audio = AudioManager::instance())
        audio->StopGameMusic();
}

int WordsGameBehavior::CarriersRows() { return Screen::IsWide() ? 2 : 3; }

void WordsGameBehavior::Init(GameActivity& activity, const WordsGameInput& input, GameControlsUI& panel)
{
    _gameBehaviorInstance = &activity;
    panel._controlsButton->OnAxisMove = While(this, [this](Point3 direction) { _playerController->Move(direction); });
    panel.OnShotButtonClick = While(this, [this] { OnShotButtonClick(); });
    PutWordsOnCarriers(input);
    Start(SpawnCarriers());
}

void WordsGameBehavior::PutWordsOnCarriers(const WordsGameInput& input)
{
    const std::vector<std::string> wrongWords = WrongAnswers(input._wrongOptions, input._correctOptions);
    const size_t count = input._correctOptions.size() + wrongWords.size();
    Shuffle(_wordsCarriers);
    while (_wordsCarriers.size() < count) {
        const Object& model = GetRandom(_wordsCarriers)->Owner();
        _wordsCarriers.push_back(Copy(model, model.Parent()).Get<WordCarrier>());
    }
    _wordsCarriers.resize(count);

    auto right = input._correctOptions.begin(), wrong = wrongWords.begin();
    for (size_t i = 0; i < count; ++i) {
        const bool isRight =
            wrong == wrongWords.end() || (right != input._correctOptions.end() && Random::Chance(0.5f));
        WordCarrier& carrier = *_wordsCarriers.at(i);
        carrier.Init(isRight ? *right++ : *wrong++, isRight, *_textOption, _gameVariables.wordCarrierScale);
        carrier.OnMovementStopped = [this](WordCarrier& gone, WordCarrierState state) {
            OnWordCarrierMovementStopped(gone, state);
        };
        carrier.MaySpeak = [this] { return _silencers == 0; };
        const bool isLeft = i < count / 2;
        carrier.Owner().SetPosition({(isLeft ? -1.4f : 1.4f) * HalfOfView()._x, 0, 0});
        (isLeft ? _leftSideWordsCarriers : _rightSideWordsCarriers).push_back(&carrier);
    }
}

// ---- carriers come and go ----

Routine WordsGameBehavior::SpawnCarriers()
{
    // The seconds in which a word crosses a fifth of the screen.
    const float period = 2 * HalfOfView()._x / 5 / _gameVariables.WordCarrierMoveSpeed;
    for (bool isLeft = true;; isLeft = !isLeft) {
        if (auto& queue = isLeft ? _leftSideWordsCarriers : _rightSideWordsCarriers; !queue.empty()) {
            WordCarrier& carrier = *queue.front();
            queue.pop_front();
            PositionInRows(carrier.Owner(), isLeft);
            carrier.MoveSpeed = _gameVariables.WordCarrierMoveSpeed;
            carrier.Show();
            carrier.PrepareForMovement();
            carrier.StartMovement();
        }
        co_await Seconds(period);
        GameLoop();
    }
}

void WordsGameBehavior::PositionInRows(Object& carrier, bool isLeft) const
{
    const size_t row = !isLeft ? 1 : CarriersRows() == 3 && Random::Chance(0.5f) ? 2 : 0;
    carrier.SetPosition({carrier.Position()._x, _wordsSpawnDepths.at(row), 0});
}

void WordsGameBehavior::OnWordCarrierMovementStopped(WordCarrier& carrier, WordCarrierState state)
{
    (state == WordCarrierState::MOVING_LEFT ? _leftSideWordsCarriers : _rightSideWordsCarriers).push_back(&carrier);
    carrier.Hide();
}

void WordsGameBehavior::WrapDrifters(const std::vector<Ref<Object>>& drifters)
{
    const float edge = 1.2f * HalfOfView()._x;
    for (const Ref<Object>& drifter : drifters)
        if (drifter->WorldPosition()._x < -edge)
            drifter->SetWorldPosition(drifter->WorldPosition() + Point3{2 * edge, 0, 0});
}

// ---- shots and hits ----

void WordsGameBehavior::OnShotButtonClick()
{
    _playerController->TargetWordCarrier(_wordsSpawnDepths.at(size_t(CarriersRows() - 1)));
}

void WordsGameBehavior::Count(bool isCorrect)
{
    GameActivity* activity = _gameBehaviorInstance.Get();
    if (!activity)
        return;
    activity->PlayAudioFromClip(isCorrect ? _audioEffects.correctEffect : _audioEffects.wrongEffect, nullptr);
    isCorrect ? activity->OnCorrectAttempt() : activity->OnWrongAttempt();
}

Routine WordsGameBehavior::Explode(Ref<Object> effect, Point3 place, Clip sound)
{
    Object& burst = CopyTo(*effect, &Owner(), Owner().ToLocal(place));
    burst.Show();
    burst.DestroyAfter(2);
    co_await Tried(
        Done([this, sound](Action ended) { _gameBehaviorInstance->PlayAudioFromClip(sound, std::move(ended)); }));
    Count(true);
}

}
