#include "type_name.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

std::string NameOf(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> readable(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    std::string name = readable ? readable.get() : type.name();
    constexpr std::string_view local = "(anonymous namespace)::";
    for (auto at = name.find(local); at != name.npos; at = name.find(local, at))
        name.erase(at, local.size());
    return name;
}

std::string SimpleNameOf(const std::type_info& type) {
    const std::string name = NameOf(type);
    return name.substr(name.rfind(':') + 1);
}
