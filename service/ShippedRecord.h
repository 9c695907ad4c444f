// What stands in a file of content/, by the path of its record.
#pragma once
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"

template <class T> T ReadShippedRecord() {
    const std::string text =  // which the document reads from
        FileSystem::ReadAllText(fileRoots.content + "/" + T::path + ".json").value_or("{}");
    const auto parsed = JsonText::Parse(text, JsonText::Content);
    T record;
    std::vector<std::string> problems;
    if (parsed) parsed->Top().Read(memberType<T>, &record, problems);
    return record;
}
