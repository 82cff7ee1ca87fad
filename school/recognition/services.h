#pragma once
#include <string>

namespace school {

// These stand in for the cloud services that find the words of a scanned page and of its narration. A request and its
// answer have the same form as with those services.

struct ServiceAnswer {
    int _status = 200; // of HTTP
    std::string _json;
};

ServiceAnswer AnnotateImages(const std::string& request);
ServiceAnswer RecognizeSpeech(const std::string& request);
ServiceAnswer RefuseKey(); // for a request without the right key

}
