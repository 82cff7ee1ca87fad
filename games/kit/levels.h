#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

/// A level's number with its stars, or a lock.
class LevelTile final : public Component {
public:
    static constexpr int Locked = -1, Done = -2;
    void SetUp(int number, int stars); // or Locked, or Done: its stars aren't known

private:
    Needed<Text> _number;
    Needed<Object> _lock, _check, _starRow;
    std::vector<Ref<Object>> _stars;

    DESCRIBE(LevelTile, Component, _number, _lock, _check, _starRow, _stars)
};

/// Levels on pages, the first one on the right. It opens at the page of the last open level.
class LevelPages final : public Component {
public:
    void Fill(std::vector<int> stars); // of each level, or Locked, or Done
    void TurnPage(int steps);

    Event<int> _chosen; // counted from 0

private:
    std::vector<Ref<LevelTile>> _tiles; // of one page
    Needed<Object> _earlier, _later;
    std::vector<int> _stars;
    int _page = 0;
    void OnCreate() override;

    DESCRIBE(LevelPages, Component, _tiles, _earlier, _later, _chosen, TurnPage)
};

/// On a splash. Who has finished all levels chooses one, and doesn't get the last one for ever.
class LevelChoice final : public Component {
public:
    void Ask(); // for the start button

private:
    int _levels = 0;
    Needed<LevelPages> _pages;
    Clip _question;
    Event<> _start; // at once, for all others

    DESCRIBE(LevelChoice, Component, _levels, _pages, _question, _start, Ask)
};
