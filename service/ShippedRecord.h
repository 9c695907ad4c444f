// Reads a record from its file in content/, which is at T::path.
#pragma once
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"

template <class T> T ReadShippedRecord() {
    const std::string text =  // must outlive the parsed document
        FileSystem::ReadAllText(fileRoots.content + "/" + T::path + ".json").value_or("{}");
    const auto parsed = JsonText::Parse(text, JsonText::Content);
    T record;
    std::vector<std::string> problems;
    if (parsed) parsed->Top().Read(memberType<T>, &record, problems);
    return record;
}
