// Reads the sources of archives. Throws errors that name the file.
#pragma once
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/errors.h"

#include <stdexcept>

inline std::string ReadText(const std::string& file) {
    return ValueOrThrow(FileSystem::ReadAllText(file));
}

// The text must outlive the result.
inline JsonText ParseText(const std::string& file, const std::string& text) {
    auto document = JsonText::Parse(text, JsonText::Content);
    return document ? std::move(*document)
                    : throw std::runtime_error(file + ", " + document.error());
}

template <class T> T ReadRecord(const std::string& file) {
    // Stays in a variable until the function returns, because the parsed document refers to it.
    const std::string text = ReadText(file);
    T record;
    std::vector<std::string> problems;
    // The parsed document is a temporary that lives until the end of this statement, just long
    // enough for Read to fill the record from it.
    ParseText(file, text).Top().Read(memberType<T>, &record, problems);
    // Only the first problem reaches the message, so mistakes in a file show up one at a time.
    if (!problems.empty()) throw std::runtime_error(file + ", " + problems.front());
    return record;
}
