#pragma once
#include "engine/draw/texture.h"
#include "tools/ocr/book/draft.h"
#include <memory>

// The clients of the two recognition services. Their addresses and the key are settings of the tools. Each request has
// its own answer, so that many can be under way.
namespace ocr {

namespace GoogleVision_Service {

struct Words {
    std::vector<WordInfo> words;
    std::string failure; // for the maker; empty if the service has answered
};
Answer<Words> SendToVision(std::string pageBytes); // of a PNG file
Answer<Words> SendToVision(Texture tex);

}

namespace GoogleSTT_Service {

struct Times {
    std::vector<float> times; // the seconds at which each word that was heard lights up
    std::string failure;
};
Answer<Times> STTIE(std::string narrationFile);

}

Answer<std::string> LoadImagAsBytes(std::string pagePath); // from any address, as PNG; empty if that fails

struct Recognised {
    std::string failure;   // why the page wasn't changed
    std::string shortfall; // why only a part of the page was changed
};
Answer<Recognised> RecogniseWords(std::shared_ptr<Draft> draft, int page);
Answer<Recognised> RecogniseTimes(std::shared_ptr<Draft> draft, int page);

}
