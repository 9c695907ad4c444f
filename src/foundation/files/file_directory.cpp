#include "file_directory.h"

#include "foundation/text/format.h"
#include "foundation/text/strings.h"

#include <stdexcept>

FileDirectory::FileDirectory(std::string path) : path_(std::move(path)) {
    if (path_.empty()) throw std::invalid_argument("path cannot be null or empty");
}

FileResult<std::string> FileDirectory::GetPath(std::string_view name) const {
    bool inside = !name.empty() && !name.starts_with('/');
    for (const std::string_view part : Split(name, '/')) inside &= part != "..";
    if (!inside)
        return std::unexpected(Format("\"{0}\" must be a path inside \"{1}\"", name, path_));
    return path_ + '/' + std::string(name);
}

FileResult<FileDirectory> FileDirectory::GetSubDirectory(std::string_view name) const {
    auto path = GetPath(name);
    if (!path) return std::unexpected(std::move(path.error()));
    return FileDirectory(std::move(*path));
}

FileResult<FileWrapper> FileDirectory::GetFile(std::string_view name) const {
    if (auto path = GetPath(name); !path) return std::unexpected(std::move(path.error()));
    return FileWrapper(*this, name);
}

FileResult<> FileDirectory::Delete() const {
    const auto deleted = FileSystem::DeleteDirectory(path_, FileSystem::Contents::DeleteToo);
    if (deleted) return deleted;
    // Try again: a file may have been added meanwhile.
    return FileSystem::DeleteDirectory(path_, FileSystem::Contents::DeleteToo);
}

std::vector<FileWrapper> FileDirectory::IterateFiles(const std::string& pattern) const {
    std::vector<FileWrapper> files;
    for (const std::string& name :
         FileSystem::EnumerateFiles(path_, pattern, FileSystem::PathMode::NameOnly,
                                    FileSystem::SearchOption::TopDirectoryOnly))
        files.push_back(FileWrapper(*this, name));
    return files;
}

FileResult<FileWrapper> FileWrapper::Rename(std::string_view newName) const {
    auto renamed = directory_.GetFile(newName);
    if (!renamed) return renamed;
    if (auto moved = FileSystem::MoveFile(Path(), renamed->Path()); !moved)
        return std::unexpected(std::move(moved.error()));
    return renamed;
}
