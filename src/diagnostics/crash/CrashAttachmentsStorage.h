// The crash files that haven't been sent yet. They are kept on disk.
#pragma once
#include "foundation/files/file_system.h"

#include <optional>

class CrashAttachmentsStorage {
public:
    explicit CrashAttachmentsStorage(std::string folder) : folder_(std::move(folder)) {}

    FileResult<> Store(const std::string& data, const std::string& id);
    std::vector<std::string> GetIds() const;
    // nullopt if the file can't be read. If it's damaged or empty, it's deleted as well.
    std::optional<std::string> Load(const std::string& id);
    void Delete(const std::string& id);

private:
    std::string PathOf(const std::string& id) const { return folder_ + "/" + id + ".json"; }
    std::string folder_;
};
