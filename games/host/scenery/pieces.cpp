#include "games/host/scenery/pieces.h"
#include "core/extensions/collections.h"
#include "engine/draw/sprite.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"
#include "shell/language/localized_text.h"

COMPONENT(RandomTiles);
COMPONENT(AlphabetController);
COMPONENT(SoundCheck);
COMPONENT(LaunchGame);

// ---- the track ----

void RandomTiles::OnStart()
{
    if (_tiles.empty())
        return LogError("{} has no tiles", Owner().NameText());
    for (int i = 0; i < numberOfTile; ++i)
        SpawnTile(i ? *GetRandom(_tiles) : *_tiles.at(0));
    GameAudio().PlayMusic(_music);
}

void RandomTiles::SpawnTile(const Object& kind)
{
    Object& tile = Copy(kind, &Owner());
    tile.SetWorldPosition(Owner().WorldRotation() * Point3{0, 0, zSpawn});
    tile.SetWorldRotation(Owner().WorldRotation());
    activeTiles.push_back(&tile);
    zSpawn += tileLength;
}

void RandomTiles::OnFrame()
{
    constexpr float StaysBehind = 50;
    const float begin = zSpawn - tileLength * float(numberOfTile);
    if (activeTiles.empty() || !playerTransform || playerTransform->WorldPosition()._z - StaysBehind <= begin)
        return;
    SpawnTile(*GetRandom(_tiles));
    if (const Ref<Object> oldest = activeTiles.at(0))
        oldest->Destroy();
    activeTiles.erase(activeTiles.begin());
}

// ---- letters ----

void AlphabetController::OnStart()
{
    CountStep();
    _AlphabetController = this;
}

void AlphabetController::CountStep()
{
    if (++subcount < 3)
        return;
    subcount = 0;
    ++Count;
}

Object* AlphabetController::GenerateAlphabet()
{
    const int letters = int(std::min(Alphabets.size(), AlphabetSounds.size()));
    if (letters == 0 || Count == letters) // the last letter stays for another three steps
        return ALphabet.Get();
    const auto letter = size_t(Count < letters ? Count : Random::Whole(0, letters));
    ALphabet->Child(0).Get<Sprite>()->SetPicture(Alphabets.at(letter));
    ALphabet->Get<Speaker>()->SetClip(AlphabetSounds.at(letter));
    return ALphabet.Get();
}

// ---- the sound switch ----

void SoundCheck::OnStart()
{
    isSound = GameStore::GetInt("Sound", 1) == 1;
    Show();
}

void SoundCheck::VolumeChange()
{
    isSound = !isSound;
    GameStore::Set("Sound", isSound ? 1 : 0);
    Show();
}

void SoundCheck::Show()
{
    soundText->SetText(Localized(isSound ? "SOUND: ON" : "SOUND: OFF"));
    SetGameVolume(isSound ? 1 : 0);
}

void SoundCheck::OnDisable() { SetGameVolume(1); }

// ---- levels ----

void LaunchGame::OnStart()
{
    const auto level = size_t(GameConstants::CurrentDifficulty - 1);
    if (level < levels.size())
        levels.at(level)->Show();
}
