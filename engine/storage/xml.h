#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct XmlElement {
    std::string _name;
    std::string _text; // its own, without that of its children
    std::vector<std::pair<std::string, std::string>> _attributes;
    std::vector<XmlElement> _children;

    std::string_view Attribute(std::string_view name) const; // empty if there is none
};

/// The outermost element, in UTF-8. None if the text is broken or nested absurdly deep.
[[nodiscard]] std::optional<XmlElement> FromXml(std::string_view text, std::string* error = nullptr);

}
