#pragma once
#include <fmt/format.h>
#include <string>
#include <vector>

// For the Fault() of inputs. An empty text stands for no fault.

enum class Pages { Needed, MayBeNone };

/// The fault of the first page that has one: "page 3: there are no options".
template <class Page>
std::string PageFault(const std::vector<Page>& pages, std::string (*faultOf)(const Page&), Pages needed = Pages::Needed)
{
    if (pages.empty() && needed == Pages::Needed)
        return "there are no pages";
    for (size_t i = 0; i < pages.size(); ++i)
        if (const std::string fault = faultOf(pages[i]); !fault.empty())
            return fmt::format("page {}: {}", i + 1, fault);
    return {};
}
