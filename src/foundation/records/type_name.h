// The names of classes and values as they stand in the source, for messages and lists.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <typeinfo>

struct MemberType;

std::string NameOf(const std::type_info& type);
std::string SimpleNameOf(const std::type_info& type);  // without namespaces
std::string NameOf(const MemberType& type);            // "list of Piece"

// The name of a number in "Normal, Hard = 30"; empty when it has none.
std::string_view NameOfNumber(std::string_view names, std::int64_t number);

// Of a NAMED_ENUM.
template <class Choice> std::string_view NameOfChoice(Choice value) {
    return NameOfNumber(NamesOf(value), std::int64_t(value));
}
