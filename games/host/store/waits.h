#pragma once
#include "engine/core.h"

/// Waiting times that go on while the app is closed, for example until the next gift or the next life. They are in
/// seconds, by the device's clock.
namespace Waits {

/// Returns 0 when the wait is over. Also returns 0 if more seconds are left than the longest wait lasts, because then
/// the device's clock was wrong when the wait began.
constexpr int SecondsLeft(int64_t now, int64_t due, int longest)
{
    return due <= now || due - now > longest ? 0 : int(due - now);
}

// These are for waits whose end the game has stored under a key.
int SecondsLeft(std::string_view key, int longest);
int SecondsSince(std::string_view key); // seconds since the wait ended; 0 if it hasn't ended or nothing is stored
void Begin(std::string_view key, int seconds);

}
