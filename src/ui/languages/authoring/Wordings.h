// Two wordings of one text: a translation, or what stood there before somebody corrected a word.
#pragma once
#include <string>
#include <string_view>
#include <vector>

// Both need the same place-holders, and the same blanks at their ends. Empty if they have them.
std::string WhatDiffers(std::string_view wording, std::string_view other);

// Of the texts that are gone, the one that has become this one. None where each says something
// else: it's hardly like it, or a number or a "not" has come or gone.
const std::string* FindWordingBefore(const std::string& text, const std::vector<std::string>& gone);
