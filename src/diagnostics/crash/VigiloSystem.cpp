#include "VigiloSystem.h"

#include "ClientErrorForwarder.h"
#include "CrashCommands.h"
#include "CrashReporting.h"
#include "ICrashService.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/KorvanePlayerPrefs.h"

VigiloSystem::VigiloSystem(CrashReporting& reporting, ISystemInfo& systemInfo,
                           IApplicationLifeCycleEvents& lifeCycle, VigiloInitializationData& data,
                           IInstallId& installId, const IPlayerConsentsPresenter& consents)
    : crashReporter(&reporting),
      crashAttachmentDataProviderRegistry(&reporting.providers),
      vigilo(&reporting.vigilo),
      reporting_(reporting),
      uploading_(reporting.storage, systemInfo, installId, data, consents),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] { vigilo->SetBootCompleted(); })),
      playerDeleted_(KorvanePlayerPrefs::PlayerDeleted.Connect(
          [this](const DeletedPlayer&) { uploading_.DeleteAll(); })) {
    vigilo->SetUserIdentifier(systemInfo.GetDeviceId());
    uploading_.UploadAttachments();
    reporting.attachments.SetCrashAttachmentsUploader(&uploading_);
}

VigiloSystem::~VigiloSystem() { reporting_.attachments.SetCrashAttachmentsUploader(nullptr); }
