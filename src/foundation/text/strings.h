// Common operations on strings, which are always in UTF-8.
#pragma once
#include "format.h"

#include <vector>

std::string_view Trim(std::string_view text);

// Keeps empty parts; an empty string gives one empty part.
std::vector<std::string_view> Split(std::string_view text, char separator);
// Like Split, but without the empty parts.
std::vector<std::string_view> SplitWords(std::string_view text, char separator = ' ');

template <class Texts> std::string Joined(const Texts& texts, std::string_view between = ", ") {
    std::string all;
    for (std::string_view before; const auto& text : texts) {
        all.append(before).append(text);
        before = between;
    }
    return all;
}

void RemoveAll(std::string& text, std::string_view part);

// Only the letters from A to Z are converted, or compared without regard to case.
std::string ToLower(std::string_view text);
bool ContainsIgnoringCase(std::string_view text, std::string_view part);

// "1,,a" for 1, "" and "a". If that is longer than maxLength (0: no limit), it's cut off and ends
// in "...".
std::string ToConcatenatedString(const std::vector<FormatArgument>& values, int maxLength = 0);

// Removes characters of four bytes: emojis and rare scripts, which names mustn't contain.
std::string StripEmojis(std::string_view input);

// "Assets/Resources/Boards/Small.json" is known to the program as "Boards/Small", and to tools that
// need a flat name as "Assets_Resources_Boards_Small".
std::string_view PathInResources(std::string_view assetPath);  // "Boards/Small.json"
std::string_view AssetPathToResourcePath(std::string_view assetPath);
std::string AssetPathToUniqueIdentifier(std::string_view assetPath);
