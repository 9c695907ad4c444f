#include "errors.h"

#include <cstdio>
#include <dlfcn.h>
#include <execinfo.h>
#include <span>

std::string MessageOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown error";
    }
}

std::string CallStack() {
    void* addresses[64];
    const int count = backtrace(addresses, std::size(addresses));
    std::string text;
    for (void* const address : std::span(addresses, count).subspan(1)) {
        Dl_info file{};
        if (!dladdr(address, &file)) continue;
        const std::string_view path = file.dli_fname;
        char place[32];
        std::snprintf(place, sizeof place, "+0x%tx",
                      static_cast<char*>(address) - static_cast<char*>(file.dli_fbase));
        text.append(text.empty() ? "" : " ").append(path.substr(path.rfind('/') + 1)).append(place);
    }
    return text;
}
