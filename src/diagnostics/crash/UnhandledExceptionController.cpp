#include "UnhandledExceptionController.h"

#include "CrashAttachmentsService.h"
#include "CrashRepository.h"
#include "IVigilo.h"
#include "VigiloLog.h"
#include "engine/files/archive.h"
#include "engine/host/host.h"
#include "engine/node/guard.h"
#include "persistence/device/PlatformAlertView.h"

static constexpr LogCategory crashReporting{"CrashReporting"};

UnhandledExceptionController::UnhandledExceptionController(Host& host, CrashRepository& repository,
                                                           CrashAttachmentsService& attachments,
                                                           IVigilo& vigilo,
                                                           PlatformAlertViewText texts)
    : host_(host),
      repository_(repository),
      attachments_(attachments),
      vigilo_(vigilo),
      texts_(std::move(texts)),
      quitting_(host.Quitting.Connect([this] { isShuttingDown_ = true; })) {
    host.afterFailure = [this](const std::string& failure) { HandleScriptException(failure); };
}

UnhandledExceptionController::~UnhandledExceptionController() { host_.afterFailure = {}; }

// True for errors such as "Workroom-4f8c….assetbundle/Workroom, line 1: there is no component …".
// Errors about damaged or missing archives have other texts, and those archives are fetched again.
static bool IsArchiveError(std::string_view failure) {
    return failure.contains(std::string(Archive::extension) + '/') && failure.contains(", line ");
}

// Saves the crash before it collects attachments, because that may fail as well.
void UnhandledExceptionController::HandleScriptException(const std::string& failure) {
    constexpr const char* where = "crash reporting";
    Log::Info(crashReporting, "ScriptExceptionObserver/OnScriptException");
    Log::Debug(vigiloLog, "Unhandled exception detected. Starting crash procedure.");
    vigilo_.LogMessage(failure, MessageType::Error);
    Guard("SetDidCrashCurrentSession", where,
          [&] { repository_.SetDidCrashCurrentSession(IsArchiveError(failure)); });
    Guard("ProcessAndUploadAttachments", where,
          [this] { attachments_.ProcessAndUploadAttachments(); });
    if (!isShuttingDown_) quitFiber_.Start(NotifyUserAndQuit(failure));
}

Routine UnhandledExceptionController::NotifyUserAndQuit(std::string failure) {
    co_yield OnExit([&host = host_] { host.Quit(); });  // even if the notice can't be shown
    vigilo_.LogMessage("Notifying user about crash", MessageType::Info);
    const DisplayText text = texts_.GetDisplayTexts(failure);
    co_yield PlatformAlertView::Show(text.Title, text.Description, text.Confirm);
    vigilo_.LogMessage("User closed crash dialog", MessageType::Info);
}
