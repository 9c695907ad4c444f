// The monitoring of the program's runs on this device: who plays, what happens on the way, and how
// it ends.
#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Moments;

enum class MessageType { Info, Warning, Error };

struct IVigilo {
    using Payload = std::vector<std::pair<std::string, std::string>>;

    virtual ~IVigilo() = default;
    // Of this run only. A later value takes the place of an earlier one.
    virtual void SetSessionProperty(std::string_view key, std::string_view value) = 0;
    virtual void SetUserIdentifier(std::string_view userIdentifier) = 0;
    virtual bool DidCrashInLastSession() const = 0;  // that the last run was ended by a fault
    virtual void SetBootCompleted() = 0;
    virtual void LogBreadcrumb(std::string_view message) = 0;
    virtual void LogMessage(std::string_view message, MessageType type,
                            const Payload& payload = {}) = 0;
    virtual void StartView(std::string_view viewName) = 0;
    virtual void EndView(std::string_view viewName) = 0;
    // Named stretches of time. What began under a name ends under it.
    virtual void StartMoment(std::string_view name) = 0;
    virtual void EndMoment(std::string_view name, std::string_view identifier = {},
                           const Payload& properties = {}) = 0;
    virtual const Moments& LatestMoments() const = 0;
};
