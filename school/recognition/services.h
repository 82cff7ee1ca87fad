#pragma once
#include <string>

namespace school {

// These stand in for the cloud services that find the words of a scanned page and of its narration. Requests and
// answers have the same form as theirs.

struct ServiceAnswer {
    int _status = 200; // HTTP status
    std::string _json;
};

ServiceAnswer AnnotateImages(const std::string& request);
ServiceAnswer RecognizeSpeech(const std::string& request);
ServiceAnswer RefuseKey(); // returns the answer to a request that comes without the right key

}
