/*
 * Filters each message, formats it once and hands it to the transports in the order they were
 * added. Log::Write leads here after its quick check of the transport count, which AddTransport
 * and RemoveTransport keep equal to the list's size. One recursive mutex guards the list, the
 * level and the disabled categories, and stays locked while transports run, so messages from
 * different threads reach them one at a time.
 */
#include "logger.h"

#include <algorithm>
#include <cstdio>

Logger& Logger::Shared() {
    static Logger* const logger = new Logger;  // never destroyed: destructors log too
    return *logger;
}

void Log::Write(LogLevel level, const LogCategory& category, std::string_view pattern,
                std::initializer_list<FormatArgument> arguments) {
    Logger::Shared().Write(level, category.name, pattern, arguments);
}

void Logger::AddTransport(std::shared_ptr<ITransport> transport) {
    const std::lock_guard lock(mutex_);
    if (std::ranges::find(transports_, transport) == transports_.end())
        transports_.push_back(std::move(transport));
    Log::transports_ = int(transports_.size());
}

void Logger::RemoveTransport(const ITransport& transport) {
    const std::lock_guard lock(mutex_);
    // Compares addresses, so an unknown transport changes nothing. One that removes itself while
    // logging stays alive until Write is done, because Write holds a copy of the list.
    std::erase_if(transports_, [&](const auto& one) { return one.get() == &transport; });
    Log::transports_ = int(transports_.size());
}

void Logger::SetLogLevel(LogLevel lowest) {
    const std::lock_guard lock(mutex_);
    minLevel_ = lowest;
}

LogLevel Logger::Level() const {
    const std::lock_guard lock(mutex_);
    return minLevel_;
}

void Logger::EnableCategory(std::string_view name) {
    const std::lock_guard lock(mutex_);
    if (const auto found = disabledCategories_.find(name); found != disabledCategories_.end())
        disabledCategories_.erase(found);
}

void Logger::DisableCategory(std::string_view name) {
    const std::lock_guard lock(mutex_);
    disabledCategories_.emplace(name);
}

void Logger::SetDisabledCategories(std::vector<std::string> names) {
    const std::lock_guard lock(mutex_);
    // Replaces the whole set: a category disabled earlier but not named here is enabled again.
    disabledCategories_ = {names.begin(), names.end()};
}

bool Logger::WouldLog(LogLevel level, std::string_view category) const {
    const std::lock_guard lock(mutex_);
    return !transports_.empty() && level >= minLevel_ && !disabledCategories_.contains(category);
}

void Logger::Write(LogLevel level, std::string_view category, std::string_view pattern,
                   std::initializer_list<FormatArgument> arguments) {
    const std::lock_guard lock(mutex_);
    // WouldLog locks the mutex a second time, which works because it's recursive. Filtering first
    // saves the formatting of dropped messages.
    if (!WouldLog(level, category)) return;
    const std::string message = FormatAll(pattern, arguments);
    const auto listening = transports_;  // a transport may add or remove others
    // A transport removed during this loop still gets this message, and one added gets the next.
    // If a transport logs, that inner message reaches all of them before the outer one goes on.
    for (const auto& transport : listening) transport->Log(level, category, message);
}

void ConsoleTransport::Log(LogLevel level, std::string_view category, std::string_view message) {
    if (level < minLevel_) return;
    const char* mark = level >= LogLevel::Error     ? "error: "
                       : level == LogLevel::Warning ? "warning: "
                                                    : "";
    // The views need not end in a null character, so their lengths are passed along.
    std::fprintf(stderr, "%s%.*s: %.*s\n", mark, int(category.size()), category.data(),
                 int(message.size()), message.data());
}
