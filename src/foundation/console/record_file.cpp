#include "record_file.h"

#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"

std::string ReadRecordFile(const std::string& file, const MemberType& type, void* record) {
    const auto text = FileSystem::ReadAllText(file);
    if (!text) return text.error();
    const auto document = JsonText::Parse(*text, JsonText::Content);
    if (!document) return file + ", " + document.error();
    std::vector<std::string> problems;
    document->Top().Read(type, record, problems);
    return problems.empty() ? "" : file + ", " + problems.front();
}
