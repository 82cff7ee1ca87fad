// Writes a puzzle file: cut_puzzle RESULT.pm PICTURE COLUMNS ROWS JOINT_SHAPE...
#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include "engine/storage/files.h"
#include <cstdio>
#include <cstdlib>
#include <filesystem>

static std::string Whole(const char* path) { return std::filesystem::absolute(path).lexically_normal().string(); }

static PixelBox PictureAt(const char* path)
{
    std::string bytes;
    PixelBox picture;
    if (!Files::Read(Whole(path), bytes) || !ReadPicture(bytes, picture)) {
        std::fprintf(stderr, "%s is no picture\n", path);
        std::exit(1);
    }
    return picture;
}

int main(int count, char** words)
{
    if (count < 6) {
        std::fputs("cut_puzzle RESULT.pm PICTURE COLUMNS ROWS JOINT_SHAPE...\n", stderr);
        return 2;
    }
    std::vector<PixelBox> shapes;
    for (int i = 5; i < count; ++i)
        shapes.push_back(PictureAt(words[i]));
    const jigsaw::PuzzlePieceMaker maker(PictureAt(words[2]), shapes, std::atoi(words[3]), std::atoi(words[4]));
    return maker.SaveData(Whole(words[1])) ? 0 : 1;
}
