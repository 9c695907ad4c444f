#include "CrashAttachmentsUploading.h"

#include "CrashAttachmentsStorage.h"
#include "RequestBody.h"
#include "VigiloLog.h"
#include "engine/web/web_request.h"
#include "foundation/records/json_text.h"
#include "liveops/privacy/IPlayerConsent.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/device/VersionNumbers.h"
#include "persistence/store/IInstallId.h"

CrashAttachmentsUploading::CrashAttachmentsUploading(CrashAttachmentsStorage& storage,
                                                     const ISystemInfo& systemInfo,
                                                     const IInstallId& installId,
                                                     VigiloInitializationData data,
                                                     const IPlayerConsentsPresenter& consents)
    : storage_(storage),
      systemInfo_(systemInfo),
      installId_(installId),
      data_(std::move(data)),
      consents_(consents) {}

void CrashAttachmentsUploading::UploadAttachments() {
    if (fiber_.IsTerminated()) fiber_.Start(UploadAll());
}

void CrashAttachmentsUploading::DeleteAll() {
    fiber_.Terminate();
    for (const std::string& id : storage_.GetIds()) storage_.Delete(id);
}

ContextData CrashAttachmentsUploading::MakeContextData() const {
    return {.packageName = systemInfo_.GetPackageName(),
            .versionCode = VersionNumbers::Parse(systemInfo_.GetVersionCode()),
            .versionName = systemInfo_.GetVersionName(),
            .deviceUid = systemInfo_.GetDeviceId(),
            .deviceType = systemInfo_.GetDeviceType(),
            .installId = installId_.Get().value_or("")};
}

Routine CrashAttachmentsUploading::UploadAll() {
    while (!consents_.HasAsked()) co_yield NextStep;
    int waiting = 0;
    std::string why;  // the last error
    for (const std::string& id : storage_.GetIds()) {
        const auto content = storage_.Load(id);
        if (!content) continue;
        const RequestBody body{data_.GameId, id + ".json", *content, MakeContextData()};
        const WebRequest request({.url = data_.CrashAttachmentUrl,
                                  .body = JsonSerializer::Encode(body),
                                  .headers = {{"Content-Type", "application/json; charset=utf-8"},
                                              {RequestBody::signatureHeader,
                                               body.Signature(data_.HmacSignatureSecret)}}});
        while (!request.IsDone()) co_yield NextStep;
        const WebAnswer& answer = request.Answer();
        if (answer.IsSuccess()) {
            storage_.Delete(id);
        } else {
            ++waiting;
            why = answer.status ? Format("status {0}", answer.status) : answer.error;
        }
    }
    if (waiting)
        Log::Info(vigiloLog, "Crash files that will be sent again at the next start: {0} ({1})",
                  waiting, why);
}
