#pragma once
#include <cstdlib>
#include <gtest/gtest.h>
#include <string>

namespace engine {

/// Makes small films and sounds for tests, by calling the program ffmpeg with these arguments. It starts slowly, so one
/// call makes all files of a table.
inline void MakeMedia(const std::string& arguments)
{
    ASSERT_EQ(std::system(("ffmpeg -nostdin -v error -y " + arguments).c_str()), 0) << arguments;
}

}
