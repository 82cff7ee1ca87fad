#pragma once
#include "engine/core.h"

/// Waits that go on while the app is closed: for a gift, for a life. In seconds, by the device's clock.
namespace Waits {

/// Also 0 if more seconds are left than the longest wait: then the device's clock was wrong when the wait began.
constexpr int SecondsLeft(int64_t now, int64_t due, int longest)
{
    return due <= now || due - now > longest ? 0 : int(due - now);
}

// For waits whose end the game has stored under a key.
int SecondsLeft(std::string_view key, int longest);
int SecondsSince(std::string_view key); // since the wait ended; 0 if it hasn't yet, or if nothing is stored
void Begin(std::string_view key, int seconds);

}
