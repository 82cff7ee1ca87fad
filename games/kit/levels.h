#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

/// A level's number with its stars, or a lock.
class LevelTile final : public Component {
public:
    static constexpr int Locked = -1, Done = -2;
    void SetUp(int number, int stars); // stars can also be Locked, or Done if their number isn't known

private:
    Needed<Text> _number;
    Needed<Object> _lock, _check, _starRow;
    std::vector<Ref<Object>> _stars;

    DESCRIBE(LevelTile, Component, _number, _lock, _check, _starRow, _stars)
};

/// Shows the levels on pages, with the first one on the right. Opens at the page of the last unlocked level.
class LevelPages final : public Component {
public:
    void Fill(std::vector<int> stars); // one entry for each level, which can also be Locked or Done
    void TurnPage(int steps);

    Event<int> _chosen; // the level, counted from 0

private:
    std::vector<Ref<LevelTile>> _tiles; // of one page
    Needed<Object> _earlier, _later;
    std::vector<int> _stars;
    int _page = 0;
    void OnCreate() override;

    DESCRIBE(LevelPages, Component, _tiles, _earlier, _later, _chosen, TurnPage)
};

/// Lets a child who has finished all levels choose one, instead of getting the last one for ever. Part of a splash.
class LevelChoice final : public Component {
public:
    void Ask(); // bind it to the start button

private:
    int _levels = 0;
    Needed<LevelPages> _pages;
    Clip _question;
    Event<> _start; // raised at once for a child who hasn't finished all levels

    DESCRIBE(LevelChoice, Component, _levels, _pages, _question, _start, Ask)
};
