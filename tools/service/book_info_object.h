#pragma once
#include "engine/storage/zero_or_one.h"

/// A short record of a scanned book, without its pages, as the content management service sends it.
struct BookInfoObject {
    std::string _id;
    std::string _name; // also the name of the book's folder
    int32_t _version = 0;
    int32_t _ebookMinimumTime = 45; // seconds
    int32_t _onePage = 0;           // 1: the reader shows every page alone
    int32_t _viewType = 0;
    engine::ZeroOrOne _listeningModeEnabled = 1;
    std::string _text{}; // the whole record, as the service sent it
    DESCRIBE_RECORD(BookInfoObject, _id, _name, _version, _ebookMinimumTime, _onePage, _viewType, _listeningModeEnabled)
};
