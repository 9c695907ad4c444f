// What made-up players say in teams, as written in talk.txt: the name of an occasion, and below it
// a row for each remark, in all languages. A row that begins with "> " answers the one above.
#pragma once
#include "Said.h"

#include <map>
#include <optional>
#include <vector>

struct Remark {
    Said text;
    std::optional<Said> answer = {};  // from somebody else
};
using Remarks = std::vector<Remark>;

std::map<std::string, Remarks, std::less<>> ReadRemarks(std::string_view text);

// True for rows such as "weather". Remarks have other characters too, even if they are only in
// English.
bool IsOccasion(std::string_view row);
