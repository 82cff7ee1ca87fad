#pragma once
#include "core/extensions/begins_anew.h"

uint32_t ChildrenForgotten(); // how many children have signed out since the app started

/// Use this type for a static variable whose value belongs to the signed-in child. When the child signs out, the
/// variable is reset:
///
///     static inline ThisChild<std::string> _latestGame;
///     static inline ThisChild<int, 1> _firstPage; // begins with 1
template <class T, auto... First>
using ThisChild = BeginsAnew<T, ChildrenForgotten, First...>;
