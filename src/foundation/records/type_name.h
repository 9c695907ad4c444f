// The name of a class as it stands in the source, for messages and lists.
#pragma once
#include <string>
#include <typeinfo>

std::string NameOf(const std::type_info& type);
std::string SimpleNameOf(const std::type_info& type);  // without namespaces
