// Sends the player's document to the service, compressed and signed.
#pragma once
#include "engine/web/web_client.h"

#include <expected>

struct IConstantsProvider;
struct IInstallId;
struct ISystemInfo;

struct IBackupService {
    // The error is a sentence, or the text that the service has sent.
    using OnResult = std::function<void(const std::expected<void, std::string>&)>;

    virtual ~IBackupService() = default;
    // Calls onResult once, but not at all if the answer has an unknown return code.
    virtual void Backup(const std::string& userSettings, OnResult onResult) = 0;
};

class CompressedBackupService final : public IBackupService {
public:
    CompressedBackupService(const IConstantsProvider& constants, const ISystemInfo& systemInfo,
                            const IInstallId& installId, IWebRequestFactory& web);
    void Backup(const std::string& userSettings, OnResult onResult) override {
        Send(userSettings, {}, std::move(onResult));
    }
    // Sends a save that was replaced by an older one. replacedAt is in seconds since 1970.
    void SendReplacedSave(const std::string& userSettings, std::int64_t replacedAt,
                          OnResult onResult) {
        Send(userSettings, replacedAt, std::move(onResult));
    }

private:
    void Send(const std::string& userSettings, std::optional<std::int64_t> replacedAt,
              OnResult onResult);

    const IConstantsProvider& constants_;
    const ISystemInfo& systemInfo_;
    const IInstallId& installId_;
    VellumHttpWebClient webClient_;
};
