// Encodes and reads parts of web addresses.
#pragma once
#include <map>
#include <string>
#include <string_view>

// "a b" becomes "a%20b", for a part of an address or a form.
std::string UrlEncode(std::string_view text);
// "/a b" becomes "file:///a%20b", which desktops and browsers can open.
std::string FileAddress(std::string_view path);
// "a%20b+c" becomes "a b+c", as in a path.
std::string PercentDecode(std::string_view text);
// "a%20b+c" becomes "a b c", as in a form. Even an encoded plus becomes a space.
std::string UrlDecode(std::string_view text);

// Reads the part after "?", or the whole text without one. If a name repeats, the last value wins.
std::map<std::string, std::string, std::less<>> ParseQueryParams(std::string_view address);

// True for addresses such as "http://localhost:4711/a".
bool IsOnThisMachine(std::string_view address);
