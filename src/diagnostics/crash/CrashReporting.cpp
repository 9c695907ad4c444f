#include "CrashReporting.h"

#include "NativeBridge.h"
#include "engine/files/roots.h"

CrashReporting::CrashReporting(Host& host, PlatformAlertViewText texts, std::string address)
    : vigilo(fileRoots.data + "/Vigilo"),
      storage(fileRoots.data + "/CrashAttachments"),
      attachments(providers, storage, vigilo, std::move(address)),
      controller_(host, repository_, attachments, vigilo, std::move(texts)) {
    providers.Register({"IsShuttingDown", [this] {
                            return std::string(controller_.IsShuttingDown() ? "True" : "False");
                        }});
    providers.Register({"PlayerPrefs", NativeBridge::GetPreferencesAsJson});
}
