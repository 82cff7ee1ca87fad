#include "content/activity/tests/playing_activity.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/data.h"
#include "engine/text/text.h"
#include "templates/questions/find_words/puzzle_controller.h"
#include <map>

using namespace find_words;

namespace {

class FindWords : public PlayingActivity {
protected:
    struct Cell {
        int _row, _column;
    };
    /// The cell of each letter. No letter may be in two words.
    static std::map<char, Cell> Lay(int rows, int columns, const std::vector<std::string>& words)
    {
        FindWordsPuzzleInput input;
        input._puzzleRows = rows;
        input._puzzleColumns = columns;
        for (const std::string& word : words) {
            auto& texts = input._puzzleInputWords.emplace_back()._lettersKeys;
            for (const char letter : word)
                texts.emplace_back(1, letter);
        }
        Object& puzzle = Copy(*Packed("Prefabs/Templates/find_words/Puzzle"), nullptr);
        puzzle.GetBelow<PuzzleController>()->Populate(input);
        std::map<char, Cell> letters;
        for (const PuzzleNode* node : puzzle.GetAllBelow<PuzzleNode>())
            if (node->IsOccupied)
                letters[node->Owner().GetBelow<Text>()->Written()[0]] = {node->RowIndex, node->ColumnIndex};
        puzzle.DestroyNow();
        return letters;
    }
};

}

TEST_F(FindWords, OnACrowdedBoardEachWordIsWholeAndStraightOrLeftOut)
{
    const std::vector<std::string> words{"abcd", "efg", "hi", "jk", "lm", "no", "pq"};
    for (int seed = 0; seed < 100; ++seed) {
        Random::Seed(uint64_t(seed));
        const auto at = Lay(4, 4, words);
        EXPECT_GE(at.size(), 6u);
        for (const std::string& word : words) {
            const size_t laid = size_t(std::ranges::count_if(word, [&](char letter) { return at.contains(letter); }));
            ASSERT_TRUE(laid == 0 || laid == word.size()) << word << ", seed " << seed;
            for (size_t i = 1; i < laid; ++i) {
                const int down = at.at(word[1])._row - at.at(word[0])._row;
                const int across = at.at(word[1])._column - at.at(word[0])._column;
                EXPECT_EQ(std::max(std::abs(down), std::abs(across)), 1);
                EXPECT_EQ(at.at(word[i])._row - at.at(word[i - 1])._row, down);
                EXPECT_EQ(at.at(word[i])._column - at.at(word[i - 1])._column, across);
            }
        }
    }
}

TEST_F(FindWords, AWordWithoutALineIsSkippedAndOneWithoutCellsEndsIt)
{
    EXPECT_EQ(Lay(2, 2, {"abc", "d", "ef"}).size(), 2u);
    EXPECT_EQ(Lay(2, 2, {"abcde", "fg"}).size(), 0u);
}

TEST_F(FindWords, TheSampleIsShownAndLeft)
{
    _template = "find_words/made/Sample";
    ContentMetadata content;
    content._id = "FindWords";
    Play(content);
    RunUntilReady();
    const auto& board = *_canvases->Owner().GetBelow<PuzzleController>();
    EXPECT_EQ(board.NodesCount(), 64);
    EXPECT_LT(board.EmptyNodes(), 64);
    EXPECT_FALSE(Seen("Word")->Get<Text>()->Written().empty());
    TapSeen("Back");
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}
