// First names for players who haven't chosen one, and which faces go with them.
#pragma once
#include <string_view>
#include <vector>

struct FirstName {
    std::string_view name, gender;  // "f", "m" or empty; see CanCombineGenders

    static FirstName Read(std::string_view line);  // "Ada f"
};

// The names in content/names.txt, in the same order, because made-up players get theirs by position
// (NameAt in service/People.cpp).
const std::vector<FirstName>& AllFirstNames();
std::string_view GenderOfName(std::string_view name);  // empty if any face will do

// Names and faces without a gender go with all others.
inline bool CanCombineGenders(std::string_view markOfName, std::string_view markOfFace) {
    return markOfName.empty() || markOfFace.empty() || markOfName == markOfFace;
}
