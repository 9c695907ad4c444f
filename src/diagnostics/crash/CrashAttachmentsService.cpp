#include "CrashAttachmentsService.h"

#include "CrashAttachmentProviders.h"
#include "CrashAttachmentsStorage.h"
#include "CrashAttachmentsUploading.h"
#include "IVigilo.h"
#include "foundation/random/guid.h"
#include "foundation/records/json_text.h"
#include "foundation/records/type_name.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"

#include <cxxabi.h>

static constexpr std::size_t MAX_SESSION_PROPERTY_LENGTH = 256;  // texts must be shorter

// Describes the current exception: its message, its type, and where it was caught.
static std::string FullTextOfError() {
    return Format("{0} ({1}) {2}", MessageOf(std::current_exception()),
                  NameOf(*abi::__cxa_current_exception_type()), CallStack());
}

CrashAttachmentsService::CrashAttachmentsService(
    const ICrashAttachmentDataProviderRegistry& providers, CrashAttachmentsStorage& storage,
    IVigilo& vigilo, std::string address)
    : providers_(providers), storage_(storage), vigilo_(vigilo), address_(std::move(address)) {}

void CrashAttachmentsService::ProcessAndUploadAttachments() {
    const Parts parts = SerializeAttachmentsInParts();
    const auto attempt = [this](const char* step, auto call) {
        try {
            call();
        } catch (...) {
            vigilo_.LogBreadcrumb(
                Format("CrashAttachmentsService/{0} failed: {1}", step, FullTextOfError()));
        }
    };
    attempt("AttachAttachmentsToSession", [&] { AttachAttachmentsToSession(parts); });
    attempt("CreateAndStoreCrashAttachment", [&] { CreateAndStoreCrashAttachment(parts); });
    attempt("UploadAttachments", [&] { UploadAttachments(); });
}

// If a provider fails, its error takes the place of its text.
CrashAttachmentsService::Parts CrashAttachmentsService::SerializeAttachmentsInParts() const {
    Parts parts;
    for (const CrashAttachmentDataProvider& provider : providers_.GetAll()) {
        auto& [name, text] = parts.emplace_back(provider.name, "");
        try {
            text = provider.getData();
        } catch (...) {
            text = FullTextOfError();
        }
    }
    return parts;
}

void CrashAttachmentsService::AttachAttachmentsToSession(const Parts& parts) {
    for (const auto& [name, text] : parts)
        if (text.size() < MAX_SESSION_PROPERTY_LENGTH) vigilo_.SetSessionProperty(name, text);
}

void CrashAttachmentsService::CreateAndStoreCrashAttachment(const Parts& parts) {
    Json table = Json::Table({});
    for (const auto& [name, text] : parts) table.Set(name, text);
    const std::string id = NewGuid();
    ValueOrThrow(storage_.Store(JsonSerializer::Encode(table), id));
    vigilo_.SetSessionProperty("CRASH_ATTACHMENT_URL", address_ + id + ".json");
}

void CrashAttachmentsService::UploadAttachments() {
    if (uploader_) uploader_->UploadAttachments();
}
