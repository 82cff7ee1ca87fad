#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace engine {
class Text;
}

// Pieces that any game's packed object may carry.

/// A track without an end, which runs to where its object looks: while the player moves on, the oldest tile gives way
/// to a new one in front.
class RandomTiles final : public Component {
    void OnStart() override;
    void OnFrame() override;
    void SpawnTile(const Object& kind);

    std::vector<Ref<Object>> _tiles; // to be copied; the track begins with the first
    float zSpawn = 0;                // how far away the next one goes
    float tileLength = 50;
    int numberOfTile = 4;
    Ref<Object> playerTransform;
    Clip _music;
    std::vector<Ref<Object>> activeTiles; // the oldest first

    DESCRIBE(RandomTiles, Component, _tiles, tileLength, numberOfTile, playerTransform, _music)
};

/// Gives the letters in their order, each for three steps. After the last one it gives any.
class AlphabetController final : public Component {
public:
    int SubCount() const { return subcount; }
    void CountStep();
    Object* GenerateAlphabet(); // with its picture and voice

    static inline Ref<AlphabetController> _AlphabetController; // the latest

private:
    void OnStart() override;

    std::vector<Picture> Alphabets;
    std::vector<Clip> AlphabetSounds; // of each letter
    Ref<Object> ALphabet;             // has a Speaker, and a Sprite on its first child
    int Count = 0;                    // steps in threes
    int subcount = 0;

    DESCRIBE(AlphabetController, Component, Alphabets, AlphabetSounds, ALphabet, CountStep, GenerateAlphabet)
};

/// A switch in words for all that the game lets hear, beside the child's own two.
class SoundCheck final : public Component {
public:
    void VolumeChange(); // bound to the button

private:
    void OnStart() override;
    void OnDisable() override; // the next game is heard again
    void Show();

    Ref<engine::Text> soundText;
    bool isSound = true;

    DESCRIBE(SoundCheck, Component, soundText, VolumeChange)
};

/// Shows what belongs to the difficulty that all games share.
class LaunchGame final : public Component {
    void OnStart() override;

    std::vector<Ref<Object>> levels; // of the difficulties from 1

    DESCRIBE(LaunchGame, Component, levels)
};
