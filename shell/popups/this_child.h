#pragma once
#include "core/extensions/begins_anew.h"

uint32_t ChildrenForgotten(); // how many children have signed out since the app started

/// A value that is kept when its screen closes, but is reset when the child signs out. Use it instead of a static
/// variable, which would keep its value for the next child:
///
///     static inline ThisChild<std::string> _latestGame;
///     static inline ThisChild<int, 1> _firstPage; // begins with 1
template <class T, auto... First>
using ThisChild = BeginsAnew<T, ChildrenForgotten, First...>;
