#include "VigiloSystem.h"

#include "ClientErrorForwarder.h"
#include "CrashCommands.h"
#include "CrashReporting.h"
#include "ICrashService.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "persistence/device/ISystemInfo.h"

VigiloSystem::VigiloSystem(CrashReporting& reporting, ISystemInfo& systemInfo,
                           IApplicationLifeCycleEvents& lifeCycle, VigiloInitializationData& data,
                           IInstallId& installId)
    : crashReporter(&reporting),
      crashAttachmentDataProviderRegistry(&reporting.providers),
      vigilo(&reporting.vigilo),
      reporting_(reporting),
      uploading_(reporting.storage, systemInfo, installId, data),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] { vigilo->SetBootCompleted(); })) {
    vigilo->SetUserIdentifier(systemInfo.GetDeviceId());
    uploading_.UploadAttachments();
    reporting.attachments.SetCrashAttachmentsUploader(&uploading_);
}

VigiloSystem::~VigiloSystem() { reporting_.attachments.SetCrashAttachmentsUploader(nullptr); }

namespace {
struct VigiloCrashService : ICrashService {
    explicit VigiloCrashService(ICrashReporter& reporter) : reporter(reporter) {}
    bool DidCrashInLastSession() const override { return reporter.DidCrashInLastSession(); }
    ICrashReporter& reporter;
};
}  // namespace

void RegisterCrashReporting(Container& c) {
    constexpr auto name = "VigiloSystemBuilder";
    c.Add<VigiloSystem, CrashReporting, ISystemInfo, IApplicationLifeCycleEvents,
          VigiloInitializationData, IInstallId>(name);
    c.Gives(name, &VigiloSystem::crashReporter);
    c.Gives(name, &VigiloSystem::crashAttachmentDataProviderRegistry);
    c.Gives(name, &VigiloSystem::vigilo);
}

void RegisterCrashService(Container& c) {
    c.AddClass<VigiloCrashService, ICrashReporter>("CrashesClientSystemComposer")
        .As<ICrashService>();
}

void RegisterClientErrorForwarding(Container& c) {
    c.AddClass<ClientErrorForwarder, IVigilo, IAnalytics>(
        "ClientErrorEventForVigiloSystemComposer");
}

void RegisterCrashCommands(Container& c) { c.AddClass<CrashCommands, Commands>("CrashCommands"); }
