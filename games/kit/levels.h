#pragma once
#include "engine/text/text.h"
#include "engine/ui/button.h"

/// A level's number with its stars, or a lock.
class LevelTile final : public Component {
public:
    static constexpr int Locked = -1;
    void SetUp(int number, int stars); // or Locked

private:
    Ref<Text> _number;
    Ref<Object> _lock, _starRow;
    std::vector<Ref<Object>> _stars;

    DESCRIBE(LevelTile, Component, _number, _lock, _starRow, _stars)
};

/// Levels on pages, the first one on the right. It opens at the page of the last open level.
class LevelPages final : public Component {
public:
    void Fill(std::vector<int> stars); // of each level, or LevelTile::Locked
    void TurnPage(int steps);

    Event<int> _chosen; // counted from 0

private:
    std::vector<Ref<LevelTile>> _tiles; // of one page
    Ref<Object> _earlier, _later;
    std::vector<int> _stars;
    int _page = 0;
    void OnCreate() override;

    DESCRIBE(LevelPages, Component, _tiles, _earlier, _later, _chosen, TurnPage)
};
