#include "CharacterSearchUtils.h"

#include "engine/node/node.h"

#include <algorithm>

Node* CharacterSearchUtils::FindObjectRecursive(std::string_view name, Node& toSearch,
                                                Match match) {
    if (match == Match::End ? toSearch.name.ends_with(name) : toSearch.name == name)
        return &toSearch;
    for (Node* const child : toSearch.Children())
        if (Node* const found = FindObjectRecursive(name, *child, match)) return found;
    return nullptr;
}

Node* CharacterSearchUtils::FindObject(std::string_view nameToSearch, Node& searchRoot) {
    Node* const found = FindObjectRecursive(nameToSearch, searchRoot, Match::WholeName);
    const std::size_t colon = nameToSearch.find(':');
    if (found || colon == std::string_view::npos) return found;
    return FindObjectRecursive(nameToSearch.substr(colon + 1), searchRoot, Match::End);
}

bool CharacterStringHelper::EndsWithCaseIgnored(std::string_view text, std::string_view end) {
    const auto lower = [](char letter) {
        return letter >= 'A' && letter <= 'Z' ? char(letter + 'a' - 'A') : letter;
    };
    return text.size() >= end.size() &&
           std::ranges::equal(text.substr(text.size() - end.size()), end, {}, lower, lower);
}
