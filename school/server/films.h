#pragma once
#include <string>

namespace school {

class School;

/// Answers in the place of a film service, "vimeo" or "youtube", for the films that films.json lists.
std::string LookUpFilm(const School& school, const std::string& service, const std::string& id);

}
