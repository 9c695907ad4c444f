#include "type_name.h"

#include "members.h"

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

// "Button" for "Ref<Button>", "Material" for "std::shared_ptr<Material>".
static std::string NameOfTarget(std::string name) {
    name.erase(0, name.rfind('<') + 1);
    return name.substr(0, name.find_first_of(" *>"));
}

std::string NameOf(const MemberType& type) {
    switch (type.kind) {
        case MemberType::Boolean: return "true or false";
        case MemberType::Integer: return "whole number";
        case MemberType::Number: return "number";
        case MemberType::Text: return "text";
        case MemberType::Raw: return "list or table";
        case MemberType::Choice: return "one of " + std::string(type.names);
        case MemberType::AsText: return NameOfTarget(NameOf(*type.type));
        case MemberType::Record: return NameOf(*type.type);
        case MemberType::List: return "list of " + NameOf(*type.elementType);
        case MemberType::Map: return "table of " + NameOf(*type.elementType);
        case MemberType::Optional:
        case MemberType::Pointer: return NameOf(*type.elementType);
    }
    return {};
}
