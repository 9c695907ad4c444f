// The names of classes and values as written in the source, for messages and lists.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <typeinfo>

struct MemberType;

std::string NameOf(const std::type_info& type);
std::string SimpleNameOf(const std::type_info& type);  // without namespaces
std::string NameOf(const MemberType& type);            // "list of Piece"

// The name of a number in "Normal, Hard = 30"; empty if it has none.
std::string_view NameOfNumber(std::string_view names, std::int64_t number);

// The name of a NAMED_ENUM's value.
template <class Choice> std::string_view NameOfChoice(Choice value) {
    return NameOfNumber(NamesOf(value), std::int64_t(value));
}
