// Stands before any module is built, and hears of all that fails from then on.
#pragma once
#include "CrashAttachmentProviders.h"
#include "CrashAttachmentsService.h"
#include "CrashAttachmentsStorage.h"
#include "CrashRepository.h"
#include "ICrashReporter.h"
#include "UnhandledExceptionController.h"
#include "VigiloWrapper.h"

class CrashReporting : public ICrashReporter {
public:
    // The address stands in front of an attachment's id in links to it.
    CrashReporting(Host& host, PlatformAlertViewText texts, std::string address);

    bool DidCrashInLastSession() const override {
        return vigilo.DidCrashInLastSession() || repository_.DidCrashInLastSession();
    }
    bool CouldNotReadArchiveInLastSession() const override {
        return repository_.CouldNotReadArchiveInLastSession();
    }

    VigiloWrapper vigilo;
    CrashAttachmentDataProviderRegistry providers;
    CrashAttachmentsStorage storage;
    CrashAttachmentsService attachments;

private:
    CrashRepository repository_;
    UnhandledExceptionController controller_;
};
