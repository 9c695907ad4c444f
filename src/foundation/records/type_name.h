// The name of a class as it stands in the source, for messages and lists.
#pragma once
#include <string>
#include <typeinfo>

struct MemberType;

std::string NameOf(const std::type_info& type);
std::string SimpleNameOf(const std::type_info& type);  // without namespaces
std::string NameOf(const MemberType& type);  // "list of Piece"
