#pragma once
#include <string>

namespace school {

// The functions below do the work of two cloud services. AnnotateImages() finds the words on scanned pages.
// RecognizeSpeech() finds when each word is spoken in a recording. Requests and answers are JSON in the form that the
// cloud services use.

struct ServiceAnswer {
    int _status = 200; // HTTP status
    std::string _json;
};

ServiceAnswer AnnotateImages(const std::string& request);
ServiceAnswer RecognizeSpeech(const std::string& request);
ServiceAnswer RefuseKey(); // returns the answer to a request that comes without the right key

}
