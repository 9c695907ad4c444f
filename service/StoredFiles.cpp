#include "StoredFiles.h"

#include "cloud/content/UrlDatabases.h"

#include <algorithm>

std::optional<std::string> StoredFiles::NameBelow(std::string_view start, std::string_view path) {
    path.remove_prefix(std::min(start.size() + 1, path.size()));
    const std::size_t slash = path.find('/');
    if (slash == path.npos || !IsPlainFileName(path.substr(0, slash)) ||
        !IsPlainFileName(path.substr(slash + 1)))
        return {};
    return std::string(path);
}

ServiceAnswer StoredFiles::FindBelow(std::string_view start, std::string_view path) const {
    const std::optional<std::string> name = NameBelow(start, path);
    if (!name) return {404, "There is no such file"};
    const ServiceAnswer answer = FileBelow(folder, *name);
    return answer.status == 404 ? FileBelow(shipped, name->substr(name->find('/') + 1)) : answer;
}
