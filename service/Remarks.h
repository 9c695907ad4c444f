// The remarks that made-up players make in teams, as written in talk.txt: the name of an occasion,
// and below it a row for each remark, in all languages. A row that begins with "> " answers the one
// above.
#pragma once
#include "TranslatedText.h"

#include <map>
#include <optional>
#include <vector>

struct Remark {
    TranslatedText text;
    std::optional<TranslatedText> answer = {};  // by another team member
};
using Remarks = std::vector<Remark>;

std::map<std::string, Remarks, std::less<>> ReadRemarks(std::string_view text);

// True for the name of an occasion, such as "weather": it only has small letters. Remarks always
// have other characters too.
bool IsOccasion(std::string_view row);
