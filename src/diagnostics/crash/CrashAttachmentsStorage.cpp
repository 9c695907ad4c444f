#include "CrashAttachmentsStorage.h"

#include "VigiloLog.h"
#include "foundation/records/json_text.h"

namespace {
struct CrashAttachmentData {
    std::string Data;
    void Members(MemberList& m) { m("Data", Data); }
};
}  // namespace

FileResult<> CrashAttachmentsStorage::Store(const std::string& data, const std::string& id) {
    return FileSystem::WriteAllBytes(PathOf(id), JsonSerializer::Encode(CrashAttachmentData{data}));
}

std::vector<std::string> CrashAttachmentsStorage::GetIds() const {
    auto names = FileSystem::EnumerateFiles(folder_, "?*.json", FileSystem::PathMode::NameOnly,
                                            FileSystem::SearchOption::TopDirectoryOnly);
    for (std::string& name : names) name.resize(name.size() - std::string_view(".json").size());
    return names;
}

std::optional<std::string> CrashAttachmentsStorage::Load(const std::string& id) {
    const auto text = FileSystem::ReadAllText(PathOf(id));
    if (!text) return Log::Warning(vigiloLog, "{0}", text.error()), std::nullopt;
    auto read = JsonSerializer::Decode<CrashAttachmentData>(*text, JsonSerializer::Strict);
    if (read && !read->Data.empty()) return std::move(read->Data);
    Log::Warning(vigiloLog, "Deleted the damaged crash file {0}: {1}", id,
                 read ? "it's empty" : read.error());
    Delete(id);
    return std::nullopt;
}

void CrashAttachmentsStorage::Delete(const std::string& id) {
    if (const auto deleted = FileSystem::DeleteFile(PathOf(id)); !deleted)
        Log::Warning(vigiloLog, "{0}", deleted.error());
}
