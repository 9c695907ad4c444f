// Crash reporting starts before the modules exist. This class adds what it needs from them, and
// sends the files of earlier crashes.
#pragma once
#include "CrashAttachmentsUploading.h"
#include "foundation/events/event.h"

class CrashReporting;
struct IApplicationLifeCycleEvents;
struct ICrashAttachmentDataProviderRegistry;
struct ICrashReporter;
struct IPlayerConsentsPresenter;
struct IVigilo;

class VigiloSystem {
public:
    VigiloSystem(CrashReporting& reporting, ISystemInfo& systemInfo,
                 IApplicationLifeCycleEvents& lifeCycle, VigiloInitializationData& data,
                 IInstallId& installId, const IPlayerConsentsPresenter& consents);
    ~VigiloSystem();

    ICrashReporter* const crashReporter;
    ICrashAttachmentDataProviderRegistry* const crashAttachmentDataProviderRegistry;
    IVigilo* const vigilo;

private:
    CrashReporting& reporting_;
    CrashAttachmentsUploading uploading_;
    const Connection bootCompleted_, playerDeleted_;
};
