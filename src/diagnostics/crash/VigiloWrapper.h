// Keeps the monitoring's data on this device: a log of this run, the log of the last one, and how
// that one ended.
#pragma once
#include "EndState.h"
#include "IVigilo.h"
#include "Moments.h"

class VigiloWrapper : public IVigilo {
public:
    explicit VigiloWrapper(const std::string& folder);

    void SetSessionProperty(std::string_view key, std::string_view value) override;
    void SetUserIdentifier(std::string_view userIdentifier) override;
    bool DidCrashInLastSession() const override { return endState_.DidLastRunCrash(); }
    void SetBootCompleted() override;
    void LogBreadcrumb(std::string_view message) override;
    void LogMessage(std::string_view message, MessageType type, const Payload& payload) override;
    void StartView(std::string_view viewName) override;
    void EndView(std::string_view viewName) override;
    void StartMoment(std::string_view name) override { moments_.Start(name); }
    void EndMoment(std::string_view name, std::string_view identifier,
                   const Payload& properties) override;
    const Moments& LatestMoments() const override { return moments_; }

private:
    void Write(std::string_view kind, std::string_view text);

    const std::string log_;
    bool hasFailed_ = false;
    const EndState endState_;
    Moments moments_;
};
