// Collects the attachments of a crash. Short ones are added to the session's log, and all of them
// to a file that is sent.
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
    // The link to a crash file consists of this address, the file's id and ".json".
    CrashAttachmentsService(const ICrashAttachmentDataProviderRegistry& providers,
                            CrashAttachmentsStorage& storage, IVigilo& vigilo, std::string address);

    // If one step fails, the others still run.
    void ProcessAndUploadAttachments();

    // Without an uploader, stored files wait for the next start.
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
