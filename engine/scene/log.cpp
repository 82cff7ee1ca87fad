#include "log.h"
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <fmt/args.h>

namespace engine {

static std::atomic<int> errorCount = 0; // helper threads write lines too
int ErrorCount() { return errorCount; }

static std::string Format(std::string_view format, const LogValue* values, int count)
{
    fmt::dynamic_format_arg_store<fmt::format_context> store;
    for (const LogValue* value = values; value != values + count; ++value)
        switch (value->_sort) {
        case LogValue::Sort::Whole: store.push_back(value->_whole); break;
        case LogValue::Sort::Number: store.push_back(value->_number); break;
        case LogValue::Sort::YesNo: store.push_back(value->_yesNo); break;
        case LogValue::Sort::Text: store.push_back(value->_text); break;
        }
    try {
        return fmt::vformat(format, store);
    } catch (const std::exception& error) {
        return std::string(format) + " (" + error.what() + ")";
    }
}

void WriteLog(bool isError, std::string_view format, const LogValue* values, int count)
{
    errorCount += isError;
    if (std::getenv("QUIET"))
        return;
    const std::string line = count ? Format(format, values, count) : std::string(format);
    std::fprintf(stderr, "%s%s\n", isError ? "error: " : "", line.c_str());
}

}
