#pragma once
#include "engine/draw/texture.h"
#include "tools/ocr/book/draft.h"
#include <memory>

// Sends pages and narrations to two recognition services: one finds the words on a page, the other finds out when each
// word is spoken. You can send several requests at the same time. The services' addresses and their key are among the
// tools' settings (tools/service/tool_settings.h).
namespace ocr {

namespace GoogleVision_Service {

struct Words {
    std::vector<WordInfo> words;
    std::string failure; // a message for the user; empty if the service has answered
};
Answer<Words> SendToVision(std::string pageBytes); // pageBytes: the content of a PNG file
Answer<Words> SendToVision(Texture tex);

}

namespace GoogleSTT_Service {

struct Times {
    /// One time for each word that the service has recognised: when the word lights up on the page, in seconds from the
    /// start of the narration.
    std::vector<float> times;
    std::string failure;
};
Answer<Times> STTIE(std::string narrationFile);

}

/// Loads a picture from any address, and returns it as the content of a PNG file. Returns an empty text if this fails.
Answer<std::string> LoadImagAsBytes(std::string pagePath);

struct Recognised {
    std::string failure;   // says why the page wasn't changed
    std::string shortfall; // says why only a part of the page was changed
};
Answer<Recognised> RecogniseWords(std::shared_ptr<Draft> draft, int page);
Answer<Recognised> RecogniseTimes(std::shared_ptr<Draft> draft, int page);

}
