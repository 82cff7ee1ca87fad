#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace engine {
class Text;
}

// Components that any game can use in its packed object (a prefab in JSON).

/// An endless track, which leads in the direction that its object faces. It consists of tiles. As the player moves on,
/// the oldest tile is removed, and a new one is added in front.
class RandomTiles final : public Component {
    void OnStart() override;
    void OnFrame() override;
    void SpawnTile(const Object& kind);

    /// Samples of tiles. The track consists of copies of them, chosen at random. Only the first tile of the track is
    /// always a copy of the first sample.
    std::vector<Ref<Object>> _tiles;
    float zSpawn = 0; // distance of the next tile from the world's origin
    float tileLength = 50;
    int numberOfTile = 4;
    Ref<Object> playerTransform;
    Clip _music;
    std::vector<Ref<Object>> activeTiles; // the oldest first

    DESCRIBE(RandomTiles, Component, _tiles, tileLength, numberOfTile, playerTransform, _music)
};

/// Gives a game one letter after the other, in the order of the alphabet. After every three calls of CountStep, it is
/// the next letter's turn. After the last letter, it chooses letters at random.
class AlphabetController final : public Component {
public:
    int SubCount() const { return subcount; }
    void CountStep();
    Object* GenerateAlphabet(); // returns the object ALphabet, which now has the current letter's picture and sound

    static inline Ref<AlphabetController> _AlphabetController; // the last one that was started

private:
    void OnStart() override;

    std::vector<Picture> Alphabets;
    std::vector<Clip> AlphabetSounds; // the sound of each letter
    Ref<Object> ALphabet;             // has a Speaker, and a Sprite on its first child object
    int Count = 0; // index of the letter; goes on growing after the last letter, when letters are chosen at random
    int subcount = 0;

    DESCRIBE(AlphabetController, Component, Alphabets, AlphabetSounds, ALphabet, CountStep, GenerateAlphabet)
};

/// For a button that switches all sound of this game on and off. The button's text says whether the sound is on. The
/// sound settings that all games share stay as they are.
class SoundCheck final : public Component {
public:
    void VolumeChange(); // called by the button

private:
    void OnStart() override;
    void OnDisable() override; // turns the sound on again; otherwise the next game would be silent, too
    void Show();

    Ref<engine::Text> soundText;
    bool isSound = true;

    DESCRIBE(SoundCheck, Component, soundText, VolumeChange)
};

/// Shows the object that belongs to the current difficulty, which is a setting that all games share.
class LaunchGame final : public Component {
    void OnStart() override;

    std::vector<Ref<Object>> levels; // one object for each difficulty; the first object is for difficulty 1

    DESCRIBE(LaunchGame, Component, levels)
};
