#include "StoredFiles.h"

#include "cloud/content/UrlDatabases.h"
#include "engine/files/own_file.h"
#include "foundation/files/file_system.h"

#include <algorithm>

std::optional<std::string> StoredFiles::RelativeName(std::string_view start,
                                                     std::string_view path) {
    path.remove_prefix(std::min(start.size() + 1, path.size()));
    const std::size_t slash = path.find('/');
    if (slash == path.npos || !IsPlainFileName(path.substr(0, slash)) ||
        !IsPlainFileName(path.substr(slash + 1)))
        return {};
    return std::string(path);
}

ServiceAnswer StoredFiles::Serve(std::string_view start, std::string_view path) const {
    const std::optional<std::string> name = RelativeName(start, path);
    if (!name) return {404, "There is no such file"};
    const std::string bucket = name->substr(0, name->find('/')),
                      file = name->substr(bucket.size() + 1);
    // OwnFile refuses other users' folders, because a link in them could lead to any file of this
    // user.
    const OwnFile own = OwnFile(folder).In(bucket).In(file);
    if (own)
        if (auto bytes = FileSystem::ReadAllBytes(own.Path()))
            return {200, std::move(*bytes), "application/octet-stream"};
    return ServeFile(shipped, file);
}
