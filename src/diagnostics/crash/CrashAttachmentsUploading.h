// Sends the stored crash files, one after the other. Those that the server doesn't take stay for
// the next start.
#pragma once
#include "foundation/fibers/fiber.h"

class CrashAttachmentsStorage;
struct ContextData;
struct IInstallId;
struct ISystemInfo;

struct VigiloInitializationData {
    std::string GameId, CrashAttachmentUrl, HmacSignatureSecret;
};

class CrashAttachmentsUploading {
public:
    CrashAttachmentsUploading(CrashAttachmentsStorage& storage, const ISystemInfo& systemInfo,
                              const IInstallId& installId, VigiloInitializationData data);

    void UploadAttachments();  // nothing new while it's at it

private:
    Routine UploadAll();
    ContextData MakeContextData() const;

    CrashAttachmentsStorage& storage_;
    const ISystemInfo& systemInfo_;
    const IInstallId& installId_;
    const VigiloInitializationData data_;
    Fiber fiber_;
};
