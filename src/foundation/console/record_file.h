// Reads a record from a hand-written file that was named in a command.
#pragma once
#include "foundation/records/members.h"

#include <expected>

// Returns the first problem as a sentence with the file and, if it could be read, the line. Empty
// if there is no problem.
std::string ReadRecordFile(const std::string& file, const MemberType& type, void* record);

template <class T> std::expected<T, std::string> ReadRecordFile(const std::string& file) {
    T record;
    std::string fault = ReadRecordFile(file, memberType<T>, &record);
    if (!fault.empty()) return std::unexpected(std::move(fault));
    return record;
}
