// Reads and writes files by path, from any thread. What went wrong is told as a sentence with the
// path.
#pragma once
#include "foundation/time/date.h"

#include <expected>
#include <string>
#include <string_view>
#include <vector>

template <class T = void> using FileResult = std::expected<T, std::string>;

namespace FileSystem {
FileResult<std::string> ReadAllBytes(const std::string& path);
FileResult<std::string> ReadAllText(const std::string& path);  // without a byte order mark

// Makes the folder too. Whoever reads the file meanwhile, or after a crash, finds all of the old
// one or all of the new one.
FileResult<> WriteAllBytes(const std::string& path, std::string_view bytes);

bool FileExists(const std::string& path);
FileResult<> DeleteFile(const std::string& path);  // no error, when there is none
FileResult<> MoveFile(const std::string& from, const std::string& to);  // never onto another file

bool DirectoryExists(const std::string& path);
FileResult<> CreateDirectory(const std::string& path);  // with those above it
enum class Contents { MustBeNone, DeleteToo };
FileResult<> DeleteDirectory(const std::string& path, Contents contents);

enum class PathMode { NameOnly, FullPath };
enum class SearchOption { TopDirectoryOnly, AllDirectories };

// In the order of their names; the pattern may have "*" and "?". Nothing in a folder that isn't
// there.
std::vector<std::string> EnumerateFiles(const std::string& path, const std::string& pattern,
                                        PathMode pathMode, SearchOption searchOption);
std::vector<std::string> EnumerateDirectories(const std::string& path, const std::string& pattern,
                                              PathMode pathMode);

FileResult<DateTime> FileCreationTimeUtc(const std::string& path);
FileResult<DateTime> GetLastWriteTime(const std::string& path);  // local
}  // namespace FileSystem
