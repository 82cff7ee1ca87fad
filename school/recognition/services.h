#pragma once
#include <string>

namespace school {

struct ServiceAnswer {
    int _status = 200;
    std::string _json;
};

ServiceAnswer AnnotateImages(const std::string& request);
ServiceAnswer RecognizeSpeech(const std::string& request);
ServiceAnswer RefuseKey();

}
