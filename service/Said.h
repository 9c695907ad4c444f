// What people of the town say, in all languages of the game: a row of talk.txt or teams.txt, as in
// "Ahoy!|Ahoi!|Ó de bordo!|ヨーソロー！|船来啦！" Whatever lacks a language is said in English.
#pragma once
#include "Database.h"

#include <array>
#include <string>
#include <string_view>

using Said = std::array<std::string, 5>;
Said ReadSaid(std::string_view row);

// Which of them somebody reads, by what this device has told of itself. English if it's none of
// these.
std::size_t ColumnFor(Database& data, const std::string& device);
