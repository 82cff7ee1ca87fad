#include "activities/page/empty_full/empty_game_manager.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/page_stars.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include <algorithm>

namespace empty_full {

COMPONENT(EmptyGameManager);
COMPONENT(Speaking);

void EmptyGameManager::FindMistakes(std::vector<std::string>& mistakes) const
{
    PageActivity::FindMistakes(mistakes);
    if (_levelsPrefabs.size() <= size_t(LevelType::kMarblesType))
        mistakes.push_back("levelsPrefabs needs an entry for each of the three levels");
}

Clip EmptyGameManager::GetAudioClip(std::string_view name) const
{
    const auto found = std::ranges::find(_audiClips, name, &NamedClip::name);
    return found == _audiClips.end() ? Clip() : found->clip;
}

void EmptyGameManager::LoadLevel()
{
    if (_curLevelObj)
        _curLevelObj->Destroy();
    _curLevelObj = &Copy(*_levelsPrefabs.at(size_t(_curLevel)), _stage.Get());
    if (_curLevel == LevelType::kMarblesType)
        PlayHintSoon();
}

void EmptyGameManager::LevelCompleted()
{
    _stars->Light(int(_curLevel));
    if (_curLevel == LevelType::kMarblesType)
        return void(Start(End()));
    After(1, [this] {
        _curLevel = LevelType(int(_curLevel) + 1);
        LoadLevel();
    });
}

Routine EmptyGameManager::End()
{
    co_await Seconds(2);
    Win();
    co_await Seconds(2);
    ExitGame();
}

// ---- speaking ----

void Speaking::Talk(bool talks) const
{
    _mouthAnim->SetBool("talk", talks);
    _dialogueObj->SetShown(talks);
}

Routine Speaking::Say(std::string text, std::string clipName)
{
    const int line = ++_lines;
    _dialogueText->SetText(text);
    Talk(true);
    const Clip voice = Owner().GetAbove<EmptyGameManager>()->GetAudioClip(clipName);
    if (!voice)
        co_return;
    PageSounds::Say(voice);
    co_await Seconds(voice.Seconds());
    if (line == _lines) // else a later line has the bubble
        Talk(false);
}

}
