#include "ClassNumber.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>
#include <stdexcept>
#include <vector>

int ClassNumber(const std::type_info& type) {
    static std::vector<const std::type_info*> known;
    for (std::size_t i = 0; i < known.size(); ++i)
        if (*known[i] == type) return int(i);
    if (known.size() == ClassBits::capacity) throw std::logic_error("ClassBits is too small");
    known.push_back(&type);
    return int(known.size()) - 1;
}

std::string FullClassName(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> readable(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    return readable ? readable.get() : type.name();
}

std::string ClassName(const std::type_info& type) {
    const std::string full = FullClassName(type);
    const std::size_t colon = full.rfind(':');
    return colon == full.npos ? full : full.substr(colon + 1);
}
