// What people of the town say in teams, as it stands in talk.txt: below the name of each occasion a
// row for each line, in all languages. A row with "> " before it answers the one above.
#pragma once
#include "Said.h"

#include <map>
#include <optional>
#include <vector>

struct Remark {
    Said text;
    std::optional<Said> answer = {};  // what somebody else says to it
};
using Remarks = std::vector<Remark>;

std::map<std::string, Remarks, std::less<>> ReadRemarks(std::string_view text);

// "weather". What somebody says has other letters, too, also where it stands in English alone.
bool IsOccasion(std::string_view row);
