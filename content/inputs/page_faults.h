#pragma once
#include <fmt/format.h>
#include <string>
#include <vector>

// These help to write the Fault() of an input, which describes the first mistake in the input. An empty text means that
// there is no mistake.

enum class Pages { Needed, MayBeNone };

/// Returns the mistake of the first page that has one, such as "page 3: there are no options".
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
