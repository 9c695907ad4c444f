// What stands in web addresses.
#pragma once
#include <map>
#include <string>
#include <string_view>

// "a b" becomes "a%20b", as a part of an address or of a form.
std::string UrlEncode(std::string_view text);
// "/a b" becomes "file:///a%20b", as desktops and browsers read it.
std::string FileAddress(std::string_view path);
// "a%20b+c" becomes "a b+c", as in a path.
std::string PercentDecode(std::string_view text);
// And "a b c", as in a form. An encoded plus ends as a blank too.
std::string UrlDecode(std::string_view text);

// What follows the "?", or the whole text without one. Of a repeated name the last value counts.
std::map<std::string, std::string, std::less<>> ParseQueryParams(std::string_view address);

// As what lies at "http://localhost:4711/a".
bool IsOnThisMachine(std::string_view address);
