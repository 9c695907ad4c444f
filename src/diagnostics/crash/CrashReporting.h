// Created before any module, so that it notices all errors from then on.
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
    // The link to a crash file consists of this address, the file's id and ".json".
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
