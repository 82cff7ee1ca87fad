#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

/// Shows a level's number and its stars, or a lock.
class LevelTile final : public Component {
public:
    static constexpr int Locked = -1, Done = -2;
    /// `stars` is how many stars the child has won in this level. Pass Done if the level is finished but nobody knows
    /// with how many stars, or Locked if the child can't play the level yet.
    void SetUp(int number, int stars);

private:
    Needed<Text> _number;
    Needed<Object> _lock, _check, _starRow;
    std::vector<Ref<Object>> _stars;

    DESCRIBE(LevelTile, Component, _number, _lock, _check, _starRow, _stars)
};

/// Shows the levels on pages. As in Arabic text, the first level of a page is on the right. Fill() opens the page with
/// the last unlocked level.
class LevelPages final : public Component {
public:
    void Fill(std::vector<int> stars); // one entry for each level: a number of stars, Locked or Done
    void TurnPage(int steps);

    Event<int> _chosen; // the level, counted from 0

private:
    std::vector<Ref<LevelTile>> _tiles; // the tiles of one page
    Needed<Object> _earlier, _later;
    std::vector<int> _stars;
    int _page = 0;
    void OnCreate() override;

    DESCRIBE(LevelPages, Component, _tiles, _earlier, _later, _chosen, TurnPage)
};

/// Lets a child who has finished all levels choose one. Without it, such a child would always play the last level. Put
/// it on the splash.
class LevelChoice final : public Component {
public:
    void Ask(); // the start button has to call this

private:
    int _levels = 0;
    Needed<LevelPages> _pages;
    Clip _question;
    Event<> _start; // raised by Ask() if some levels aren't finished yet: the game must then start without a choice

    DESCRIBE(LevelChoice, Component, _levels, _pages, _question, _start, Ask)
};
