// The crash files that wait to be sent. They outlive the program.
#pragma once
#include "foundation/files/file_system.h"

#include <optional>

class CrashAttachmentsStorage {
public:
    explicit CrashAttachmentsStorage(std::string folder) : folder_(std::move(folder)) {}

    FileResult<> Store(const std::string& data, const std::string& id);
    std::vector<std::string> GetIds() const;
    // None if nothing in it can be sent. Such a file is deleted.
    std::optional<std::string> Load(const std::string& id);
    void Delete(const std::string& id);

private:
    std::string PathOf(const std::string& id) const { return folder_ + "/" + id + ".json"; }
    std::string folder_;
};
