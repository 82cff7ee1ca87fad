#pragma once
#include <string>

namespace school {

class School;

/// Returns what a film service would answer when the app asks where a film's file is. `service` is "vimeo" or
/// "youtube". The school's file films.json lists the films.
std::string LookUpFilm(const School& school, const std::string& service, const std::string& id);

}
