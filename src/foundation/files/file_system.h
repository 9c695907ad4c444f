// Reads and writes files by path, from any thread. Errors are sentences that include the path.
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

// Creates the folder too. Readers see either the whole old file or the whole new one, even if the
// program crashes.
FileResult<> WriteAllBytes(const std::string& path, std::string_view bytes);

bool FileExists(const std::string& path);
FileResult<> DeleteFile(const std::string& path);  // no error if it doesn't exist
FileResult<> MoveFile(const std::string& from, const std::string& to);  // never overwrites a file

bool DirectoryExists(const std::string& path);
FileResult<> CreateDirectory(const std::string& path);  // and its parents
enum class Contents { MustBeNone, DeleteToo };
FileResult<> DeleteDirectory(const std::string& path, Contents contents);

enum class PathMode { NameOnly, FullPath };
enum class SearchOption { TopDirectoryOnly, AllDirectories };

// Sorted by name; the pattern may contain "*" and "?". Empty if the folder doesn't exist.
std::vector<std::string> EnumerateFiles(const std::string& path, const std::string& pattern,
                                        PathMode pathMode, SearchOption searchOption);
std::vector<std::string> EnumerateDirectories(const std::string& path, const std::string& pattern,
                                              PathMode pathMode);

FileResult<DateTime> FileCreationTimeUtc(const std::string& path);
FileResult<DateTime> GetLastWriteTime(const std::string& path);  // local time
}  // namespace FileSystem
