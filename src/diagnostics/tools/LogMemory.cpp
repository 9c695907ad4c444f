/*
 * Keeps the latest 25 lines under a lock, and hands out copies so that readers don't hold up
 * logging for long.
 */
#include "LogMemory.h"

void LogMemory::Log(LogLevel, std::string_view category, std::string_view message) {
    const std::lock_guard lock(mutex_);
    lines_.push_back(std::string(category) + ": " + std::string(message));
    if (lines_.size() > size) lines_.pop_front();
}

std::vector<std::string> LogMemory::Lines() const {
    const std::lock_guard lock(mutex_);
    return {lines_.begin(), lines_.end()};
}
