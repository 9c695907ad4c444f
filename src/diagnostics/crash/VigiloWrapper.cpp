#include "VigiloWrapper.h"

#include "VigiloLog.h"
#include "engine/files/append.h"
#include "foundation/files/file_system.h"
#include "foundation/time/date.h"

#include <filesystem>

// The last run's log replaces the one before it.
static std::string NewLog(const std::string& folder) {
    std::error_code none;
    std::filesystem::create_directories(folder, none);
    std::filesystem::rename(folder + "/session.log", folder + "/last-session.log", none);
    return folder + "/session.log";
}

VigiloWrapper::VigiloWrapper(const std::string& folder)
    : log_(NewLog(folder)), endState_(folder + "/end-state", log_) {}

// Only reports the first error, because every line fails if the disk is full.
void VigiloWrapper::Write(std::string_view kind, std::string_view text) {
    const std::string line =
        Format("{0} {1}: {2}\n", ToText(DateTime::UtcNow(), "yyyy-MM-dd HH:mm:ss"), kind, text);
    auto written = AppendToFile(log_, line);
    if (!written && written.error().folderVanished) {
        (void)FileSystem::CreateDirectory(std::filesystem::path(log_).parent_path());
        written = AppendToFile(log_, line);
    }
    if (!written && !std::exchange(hasFailed_, true))
        Log::Warning(vigiloLog, "{0}", written.error().message);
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

static std::string WithPayload(std::string text, const IVigilo::Payload& payload) {
    for (const auto& [name, value] : payload) text += Format("\n    {0} = {1}", name, value);
    return text;
}

void VigiloWrapper::LogMessage(std::string_view message, MessageType type, const Payload& payload) {
    constexpr const char* kinds[] = {"info", "warning", "error"};
    Write(kinds[int(type)], WithPayload(std::string(message), payload));
}

// The name already contains the identifier.
void VigiloWrapper::EndMoment(std::string_view name, std::string_view, const Payload& properties) {
    if (const auto moment = moments_.End(name))
        Write("moment", WithPayload(Format("{0} {1} ms", name, moment->milliseconds), properties));
}
