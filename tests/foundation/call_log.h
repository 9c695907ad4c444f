// Records what routines, listeners and handlers do during a test, in order.
#pragma once
#include <string>
#include <utility>

inline std::string callLog;

inline void AddToLog(const std::string& word) {
    if (!callLog.empty()) callLog += ' ';
    callLog += word;
}

// Returns the words that were added since the last call, separated by spaces.
inline std::string TakeLog() { return std::exchange(callLog, {}); }
