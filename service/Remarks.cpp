#include "Remarks.h"

#include "foundation/text/strings.h"

#include <algorithm>

bool IsOccasion(std::string_view row) {
    return !row.empty() && std::ranges::all_of(row, [](char c) { return c >= 'a' && c <= 'z'; });
}

std::map<std::string, Remarks, std::less<>> ReadRemarks(std::string_view text) {
    constexpr std::string_view answers = "> ";
    std::map<std::string, Remarks, std::less<>> occasions;
    Remarks* remarks = &occasions[""];
    for (const std::string_view row : Split(Trim(text), '\n')) {
        const bool isAnswer = row.starts_with(answers);
        if (IsOccasion(row))
            remarks = &occasions[std::string(row)];
        else if (isAnswer && !remarks->empty())
            remarks->back().answer = ReadTranslatedText(row.substr(answers.size()));
        else
            remarks->push_back({ReadTranslatedText(isAnswer ? row.substr(answers.size()) : row)});
    }
    return occasions;
}
