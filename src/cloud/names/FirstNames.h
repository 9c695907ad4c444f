// First names for those who haven't chosen any, and which faces go with them.
#pragma once
#include <string_view>
#include <vector>

struct FirstName {
    std::string_view name, mark;  // the mark is that of the faces

    static FirstName Read(std::string_view line);  // "Ada f"
};

// Those of content/names.txt, in their order.
const std::vector<FirstName>& NamesOfTown();
std::string_view MarkOfName(std::string_view name);  // empty for others: any face will do

// Faces without a mark go with all names.
inline bool GoTogether(std::string_view markOfName, std::string_view markOfFace) {
    return markOfName.empty() || markOfFace.empty() || markOfName == markOfFace;
}
