#pragma once
#include "engine/storage/zero_or_one.h"

/// What the content management service tells about a scanned book without sending its pages.
struct BookInfoObject {
    std::string _id;
    std::string _name; // of its folder
    int32_t _version = 0;
    int32_t _ebookMinimumTime = 45; // seconds
    int32_t _onePage = 0;           // 1: the reader shows every page alone
    int32_t _viewType = 0;
    engine::ZeroOrOne _listeningModeEnabled = 1;
    std::string _text{}; // the whole record, as the service sent it
    DESCRIBE_RECORD(BookInfoObject, _id, _name, _version, _ebookMinimumTime, _onePage, _viewType, _listeningModeEnabled)
};
