// Gathers what is known of a crash: short texts for the session's log, all of them for a file that
// is sent.
#pragma once
#include <string>
#include <utility>
#include <vector>

class CrashAttachmentsStorage;
class CrashAttachmentsUploading;
struct ICrashAttachmentDataProviderRegistry;
struct IVigilo;

class CrashAttachmentsService {
public:
    // The address stands in front of an attachment's id in links to it.
    CrashAttachmentsService(const ICrashAttachmentDataProviderRegistry& providers,
                            CrashAttachmentsStorage& storage, IVigilo& vigilo, std::string address);

    // Whatever fails on the way, the rest is done.
    void ProcessAndUploadAttachments();

    // Without one, what is stored waits for the next start.
    void SetCrashAttachmentsUploader(CrashAttachmentsUploading* uploader) { uploader_ = uploader; }

private:
    using Parts = std::vector<std::pair<std::string, std::string>>;
    Parts SerializeAttachmentsInParts() const;
    void AttachAttachmentsToSession(const Parts& parts);
    void CreateAndStoreCrashAttachment(const Parts& parts);
    void UploadAttachments();

    const ICrashAttachmentDataProviderRegistry& providers_;
    CrashAttachmentsStorage& storage_;
    IVigilo& vigilo_;
    const std::string address_;
    CrashAttachmentsUploading* uploader_ = nullptr;
};
