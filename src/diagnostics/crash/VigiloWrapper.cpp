#include "VigiloWrapper.h"

#include "VigiloLog.h"
#include "engine/files/append.h"
#include "foundation/files/file_system.h"
#include "foundation/time/date.h"

#include <filesystem>

// The last run's log takes the place of the one before it.
static std::string NewLog(const std::string& folder) {
    std::error_code none;
    std::filesystem::create_directories(folder, none);
    std::filesystem::rename(folder + "/session.log", folder + "/last-session.log", none);
    return folder + "/session.log";
}

VigiloWrapper::VigiloWrapper(const std::string& folder)
    : log_(NewLog(folder)), endState_(folder + "/end-state") {}

void VigiloWrapper::Write(std::string_view kind, std::string_view text) const {
    const std::string line =
        Format("{0} {1}: {2}\n", ToText(DateTime::UtcNow(), "yyyy-MM-dd HH:mm:ss"), kind, text);
    auto written = AppendToFile(log_, line);
    if (!written && written.error().folderVanished) {
        (void)FileSystem::CreateDirectory(std::filesystem::path(log_).parent_path());
        written = AppendToFile(log_, line);
    }
    if (!written) Log::Warning(vigiloLog, "{0}", written.error().message);
}

void VigiloWrapper::SetSessionProperty(std::string_view key, std::string_view value) {
    Write("property", Format("{0} = {1}", key, value));
}

void VigiloWrapper::SetUserIdentifier(std::string_view userIdentifier) {
    Write("user", userIdentifier);
}

void VigiloWrapper::SetBootCompleted() { Write("boot", "completed"); }
void VigiloWrapper::LogBreadcrumb(std::string_view message) { Write("breadcrumb", message); }
void VigiloWrapper::StartView(std::string_view viewName) { Write("view opened", viewName); }
void VigiloWrapper::EndView(std::string_view viewName) { Write("view closed", viewName); }

void VigiloWrapper::LogMessage(std::string_view message, MessageType type, const Payload& payload) {
    constexpr const char* kinds[] = {"info", "warning", "error"};
    std::string text(message);
    for (const auto& [name, value] : payload) text += Format("\n    {0} = {1}", name, value);
    Write(kinds[int(type)], text);
}
