#include "xml.h"
#include <gtest/gtest.h>

namespace engine {

TEST(Xml, ElementsAttributesAndTexts)
{
    const auto root = FromXml(R"(<?xml version="1.0"?><all><!-- note --><string name="a" text="&#x628; &amp; b"/>
        <string>one<![CDATA[ <two>]]></string></all>)");
    ASSERT_TRUE(root);
    ASSERT_EQ(root->_children.size(), 2u);
    EXPECT_EQ(root->_children[0].Attribute("text"), "\u0628 & b");
    EXPECT_EQ(root->_children[0].Attribute("none"), "");
    EXPECT_EQ(root->_children[1]._text, "one <two>");
}

TEST(Xml, BrokenAndEndlessTextsAreRefused)
{
    std::string opening, closing;
    for (int i = 0; i < 100'000; ++i)
        opening += "<a>", closing += "</a>";
    for (const std::string& text : {std::string(), std::string("<a><b></a>"), opening + closing}) {
        std::string error;
        EXPECT_FALSE(FromXml(text, &error));
        EXPECT_FALSE(error.empty());
    }
}

}
