// The part behind Log: filters messages by level and category, and passes them to the transports.
#pragma once
#include "log.h"

#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <vector>

struct ITransport {
    virtual ~ITransport() = default;
    virtual void Log(LogLevel level, std::string_view category, std::string_view message) = 0;
};

class Logger {
public:
    static Logger& Shared();

    // Adding the same transport twice changes nothing.
    void AddTransport(std::shared_ptr<ITransport> transport);
    void RemoveTransport(const ITransport& transport);

    template <class T> bool TransportOfTypeExists() const {
        const std::lock_guard lock(mutex_);
        for (const auto& transport : transports_)
            if (dynamic_cast<const T*>(transport.get())) return true;
        return false;
    }

    void SetLogLevel(LogLevel lowest);
    LogLevel Level() const;
    void EnableCategory(std::string_view name);
    void DisableCategory(std::string_view name);
    void SetDisabledCategories(std::vector<std::string> names);

    // True if such a message would be logged.
    bool WouldLog(LogLevel level, std::string_view category) const;

    // For levels that Log has no function for, and for categories only known at run time.
    void Write(LogLevel level, std::string_view category, std::string_view pattern,
               std::initializer_list<FormatArgument> arguments = {});

private:
    mutable std::recursive_mutex mutex_;  // a transport may log as well
    std::vector<std::shared_ptr<ITransport>> transports_;
    std::set<std::string, std::less<>> disabledCategories_;
    LogLevel minLevel_ = LogLevel::Trace;
};

// Writes to standard error; standard output belongs to commands.
class ConsoleTransport : public ITransport {
public:
    explicit ConsoleTransport(LogLevel lowest) : minLevel_(lowest) {}
    void Log(LogLevel level, std::string_view category, std::string_view message) override;

private:
    const LogLevel minLevel_;
};
