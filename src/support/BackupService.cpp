/*
 * Packs a settings document into a compressed, signed web form, sends it, and turns the answer
 * into a success or an error text. Send fills the request and the form side by side, then signs
 * the request and hands both form and signature to the web client. The answer goes to
 * HandleBackupResponse, which keeps no state and judges the HTTP status first, then the body, then
 * the return code inside it.
 */
#include "BackupService.h"

#include "BackupLog.h"
#include "BackupRequest.h"
#include "boot/constants/IConstantsProvider.h"
#include "engine/web/web_form.h"
#include "foundation/files/gzip.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/base64.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/IInstallId.h"

namespace {
void HandleBackupResponse(const WebAnswer& answer, const IBackupService::OnResult& onResult) {
    const auto fail = [&](std::string why) { onResult(std::unexpected(std::move(why))); };
    // Status 0 means that no HTTP answer came, so there is no text from the service to pass on.
    // From 400 upwards the body itself is the error: status 503 with the body "busy" gives the
    // error "busy".
    if (answer.status == 0) return fail("Connection seems to be unstable");
    if (answer.status >= 400) return fail(answer.body);
    if (answer.body.empty())
        return fail(Format("Invalid response body with status code {0}", answer.status));
    const auto response = JsonSerializer::Decode<BackupResponseDto>(answer.body);
    // A body that can't be decoded and one without a return code both end up as nullopt here, so
    // the next check reports them alike, with the raw body.
    const auto code = response ? response->returnCode : std::nullopt;
    if (!code || *code == BackupResponseDto::UNAUTHORIZED_RETURN_CODE ||
        *code == BackupResponseDto::BAD_REQUEST_RETURN_CODE)
        return fail(answer.body);
    if (*code == BackupResponseDto::SUCCESS_RETURN_CODE) return onResult({});
    // Since onResult isn't called here, UserSettingsBackupManager sets no retry timer for such an
    // answer, and SendReplacedSaves doesn't remove its save.
    Log::Warning(backupOutcome, "Backup returnCode {0} is not being handled", *code);
}
}  // namespace

CompressedBackupService::CompressedBackupService(const IConstantsProvider& constants,
                                                 const ISystemInfo& systemInfo,
                                                 const IInstallId& installId,
                                                 IWebRequestFactory& web)
    : constants_(constants), systemInfo_(systemInfo), installId_(installId), webClient_(web) {}

// Compresses the file only once, because the signature is for the file as it is sent.
void CompressedBackupService::Send(const std::string& userSettings,
                                   std::optional<std::int64_t> replacedAt, OnResult onResult) {
    const auto constant = [this](const char* name) {
        return constants_.GetConstantValue(name).value_or("");
    };
    const std::string file = Compress(userSettings);
    BackupRequestDto request{
        .game = constant("GAME_ID"), .userSettings = ToBase64(file), .replacedAt = replacedAt};
    WebForm form;
    // The request gets one of the two ids, never both. emplace returns the value it has just
    // stored, so the form carries the same id as the request that is signed below.
    if (installId_.IsSet())
        form.AddField("installId", request.installId.emplace(*installId_.Get()));
    else
        form.AddField("deviceUid", request.deviceUid.emplace(systemInfo_.GetDeviceId()));
    form.AddField("game", request.game);
    if (replacedAt) form.AddField("replacedAt", std::to_string(*replacedAt));
    form.AddFile("userSettings", file, "userSettings.gzip", "application/gzip");

    WebCall call = form.To(constant("USER_SETTINGS_BACKUP_URL") + BackupRequestDto::path);
    // Signing has to come after the id was filled in, because the signature is made from the
    // request as it stands at this point.
    call.headers.emplace_back(BackupRequestDto::signatureHeader,
                              request.Signature(constant("HMAC_SIGNATURE_SECRET")));
    Log::Info(backupRequests, "Sending Request: \nUrl: {0}\nMethod: POST", call.url);
    // The callback owns onResult and doesn't use this object, so it needs nothing from Send once
    // that has returned.
    webClient_.Send(std::move(call), [onResult = std::move(onResult)](const WebAnswer& answer) {
        HandleBackupResponse(answer, onResult);
    });
}
