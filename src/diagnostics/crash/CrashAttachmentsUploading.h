// Sends the stored crash files, one after another. Files that the service doesn't accept are sent
// again at the next start. Nothing is sent until the player has been asked for consent.
#pragma once
#include "foundation/fibers/fiber.h"

class CrashAttachmentsStorage;
struct ContextData;
struct IInstallId;
struct IPlayerConsentsPresenter;
struct ISystemInfo;

struct VigiloInitializationData {
    std::string GameId, CrashAttachmentUrl, HmacSignatureSecret;
};

class CrashAttachmentsUploading {
public:
    CrashAttachmentsUploading(CrashAttachmentsStorage& storage, const ISystemInfo& systemInfo,
                              const IInstallId& installId, VigiloInitializationData data,
                              const IPlayerConsentsPresenter& consents);

    void UploadAttachments();  // does nothing if an upload is running
    void DeleteAll();          // stops an upload that is running

private:
    Routine UploadAll();
    ContextData MakeContextData() const;

    CrashAttachmentsStorage& storage_;
    const ISystemInfo& systemInfo_;
    const IInstallId& installId_;
    const VigiloInitializationData data_;
    const IPlayerConsentsPresenter& consents_;
    Fiber fiber_;
};
