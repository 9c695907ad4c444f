// A folder and its files, by name. Names may come from outside, so those that lead out of the
// folder are refused.
#pragma once
#include "file_system.h"

class FileWrapper;

class FileDirectory {
public:
    explicit FileDirectory(std::string path);

    const std::string& Path() const { return path_; }
    FileResult<std::string> GetPath(std::string_view name) const;
    FileResult<FileDirectory> GetSubDirectory(std::string_view name) const;
    FileResult<FileWrapper> GetFile(std::string_view name) const;

    FileResult<> Ensure() const { return FileSystem::CreateDirectory(path_); }
    FileResult<> Delete() const;  // with everything inside
    std::vector<FileWrapper> IterateFiles(const std::string& pattern) const;

private:
    std::string path_;
};

// A file in a folder. It may not exist yet.
class FileWrapper {
public:
    const std::string& Name() const { return name_; }
    const FileDirectory& Directory() const { return directory_; }

    FileResult<std::string> ReadAllBytes() const { return FileSystem::ReadAllBytes(Path()); }
    FileResult<> WriteAllBytes(std::string_view bytes) const {
        return FileSystem::WriteAllBytes(Path(), bytes);
    }
    bool Exists() const { return FileSystem::FileExists(Path()); }
    FileResult<> Delete() const { return FileSystem::DeleteFile(Path()); }
    FileResult<FileWrapper> Rename(std::string_view newName) const;  // this one keeps its old name

private:
    friend FileDirectory;
    FileWrapper(const FileDirectory& directory, std::string_view name)
        : directory_(directory), name_(name) {}
    std::string Path() const { return directory_.Path() + '/' + name_; }

    FileDirectory directory_;
    std::string name_;
};
