#pragma once
#include <cstdlib>
#include <gtest/gtest.h>
#include <string>

namespace engine {

/// Makes small films and sounds for tests, by running the program ffmpeg with these arguments. The program starts
/// slowly, so make all files of a test with one call.
inline void MakeMedia(const std::string& arguments)
{
    ASSERT_EQ(std::system(("ffmpeg -nostdin -v error -y " + arguments).c_str()), 0) << arguments;
}

}
