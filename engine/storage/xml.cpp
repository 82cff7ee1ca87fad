#include "xml.h"
#include <pugixml.hpp>

namespace engine {

std::string_view XmlElement::Attribute(std::string_view name) const
{
    for (const auto& [own, value] : _attributes)
        if (own == name)
            return value;
    return {};
}

static bool Read(const pugi::xml_node& node, XmlElement& element, int depthLeft)
{
    element._name = node.name();
    for (const pugi::xml_attribute& attribute : node.attributes())
        element._attributes.emplace_back(attribute.name(), attribute.value());
    for (const pugi::xml_node& child : node.children()) {
        if (child.type() != pugi::node_element)
            element._text += child.value();
        else if (depthLeft == 0 || !Read(child, element._children.emplace_back(), depthLeft - 1))
            return false;
    }
    return true;
}

std::optional<XmlElement> FromXml(std::string_view text, std::string* error)
{
    constexpr int Deepest = 200;
    pugi::xml_document document;
    const pugi::xml_parse_result parsed = document.load_buffer(text.data(), text.size());
    if (XmlElement root; parsed && Read(document.document_element(), root, Deepest))
        return root;
    if (error)
        *error =
            parsed ? "it is nested too deep" : parsed.description() + (" at byte " + std::to_string(parsed.offset));
    return std::nullopt;
}

}
