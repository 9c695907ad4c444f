// Monitors the runs of the program on this device: who plays, what happens, and how each run ends.
#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Moments;

// VigiloWrapper::LogMessage has their names in the same order.
enum class MessageType { Info, Warning, Error };

struct IVigilo {
    using Payload = std::vector<std::pair<std::string, std::string>>;

    virtual ~IVigilo() = default;
    // For this run only. A later value replaces an earlier one.
    virtual void SetSessionProperty(std::string_view key, std::string_view value) = 0;
    virtual void SetUserIdentifier(std::string_view userIdentifier) = 0;
    virtual bool DidCrashInLastSession() const = 0;  // true if a fatal signal ended the last run
    virtual void SetBootCompleted() = 0;
    virtual void LogBreadcrumb(std::string_view message) = 0;
    virtual void LogMessage(std::string_view message, MessageType type,
                            const Payload& payload = {}) = 0;
    virtual void StartView(std::string_view viewName) = 0;
    virtual void EndView(std::string_view viewName) = 0;
    // Measure a named period of time. Pass the same name to both functions.
    virtual void StartMoment(std::string_view name) = 0;
    virtual void EndMoment(std::string_view name, std::string_view identifier = {},
                           const Payload& properties = {}) = 0;
    virtual const Moments& LatestMoments() const = 0;
};
