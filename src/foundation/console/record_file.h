// A record in a file that somebody has written by hand and names in a command.
#pragma once
#include "foundation/records/members.h"

#include <expected>

// The first fault, as a sentence with file and line; empty if all of it was read.
std::string ReadRecordFile(const std::string& file, const MemberType& type, void* record);

template <class T> std::expected<T, std::string> ReadRecordFile(const std::string& file) {
    T record;
    std::string fault = ReadRecordFile(file, memberType<T>, &record);
    if (!fault.empty()) return std::unexpected(std::move(fault));
    return record;
}
