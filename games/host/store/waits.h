#pragma once
#include "engine/core.h"

/// Waits that go on while the app is closed: for a gift, for a life. In seconds, by the device's clock.
namespace Waits {

/// None when more are left than the wait can last: the clock was wrong when it began.
constexpr int SecondsLeft(int64_t now, int64_t due, int longest)
{
    return due <= now || due - now > longest ? 0 : int(due - now);
}

// What a game keeps under a key.
int SecondsLeft(std::string_view key, int longest);
int SecondsSince(std::string_view key); // it was due; 0 if it isn't yet, or if nothing is stored
void Begin(std::string_view key, int seconds);

}
