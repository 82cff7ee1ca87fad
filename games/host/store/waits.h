#pragma once
#include "engine/core.h"

/// Waiting times that go on while the app is closed, for example until the next gift or the next life. They are in
/// seconds, by the device's clock.
namespace Waits {

/// Returns the seconds from `now` to `due`, or 0 if the wait is over. Also returns 0 if more than `longest` seconds are
/// left: no wait is that long, so somebody must have changed the device's clock.
constexpr int SecondsLeft(int64_t now, int64_t due, int longest)
{
    return due <= now || due - now > longest ? 0 : int(due - now);
}

// These are for waits whose end the game has stored under a key.
int SecondsLeft(std::string_view key, int longest);
int SecondsSince(std::string_view key); // seconds since the wait ended; 0 if it hasn't ended or nothing is stored
void Begin(std::string_view key, int seconds);

}
