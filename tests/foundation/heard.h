// Records what routines, listeners and handlers say during a test, in order.
#pragma once
#include <string>
#include <utility>

inline std::string said;

inline void Say(const std::string& word) {
    if (!said.empty()) said += ' ';
    said += word;
}

// Returns everything that was said since the last call.
inline std::string Heard() { return std::exchange(said, {}); }
