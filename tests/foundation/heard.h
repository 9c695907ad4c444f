// What the tested routines, listeners and handlers have said, in order.
#pragma once
#include <string>
#include <utility>

inline std::string said;

inline void Say(const std::string& word) {
    if (!said.empty()) said += ' ';
    said += word;
}

// Everything since the last time.
inline std::string Heard() { return std::exchange(said, {}); }
