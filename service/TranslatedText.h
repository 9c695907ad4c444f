// A text in all languages of the game, from a row of talk.txt or teams.txt: "Ahoy!|Ahoi!|Ó de
// bordo!|ヨーソロー！|船来啦！" Missing languages get the English text.
#pragma once
#include "Database.h"

#include <array>
#include <string>
#include <string_view>

using TranslatedText = std::array<std::string, 5>;
TranslatedText ReadTranslatedText(std::string_view row);

// The index in TranslatedText of the language that this device has reported. English if the texts
// don't have that language.
std::size_t FindLanguageColumn(Database& data, const std::string& device);
