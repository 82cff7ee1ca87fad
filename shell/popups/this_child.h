#pragma once
#include "core/extensions/begins_anew.h"

uint32_t ChildrenForgotten(); // how many times a signed-in child was forgotten in this run

/// A value that outlives its screen, but is reset when the signed-in child is forgotten. Use it where a static would be
/// inherited by a brother or sister:
///
///     static inline ThisChild<std::string> _latestGame;
///     static inline ThisChild<int, 1> _firstPage; // begins with 1
template <class T, auto... First>
using ThisChild = BeginsAnew<T, ChildrenForgotten, First...>;
