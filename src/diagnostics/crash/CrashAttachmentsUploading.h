// Sends the stored crash files, one after the other. Those that the server doesn't take stay for
// the next start. None goes before the player has been asked for the terms.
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

    void UploadAttachments();  // nothing new while it's at it
    void DeleteAll();          // also the one under way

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
