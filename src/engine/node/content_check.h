// Reads everything written below content/ once, to find errors even in screens that nobody has
// opened yet.
#pragma once
#include "templates.h"

// Declares that a file, or all files below a folder such as "levels/", contain this type of record.
// Files declared neither here nor with AddTextFiles are templates. For the modules' Register...()
// functions.
//
// If a new type is for the archive of a live feature or a minigame, the names of its members must
// begin with a small letter. Otherwise, older versions of the game take its files for templates
// with unknown components, and don't offer the feature.
void AddDataFiles(std::string path, const DataType& type);
template <class T> void RegisterData(std::string path) {
    AddDataFiles(std::move(path), DataType::Of<T>());
}

// Like AddDataFiles, for files that a module reads in its own way. The function returns what is
// wrong with the text, or nothing.
using TextChecker = std::string (*)(std::string_view text);
void AddTextFiles(std::string path, TextChecker faultOf);

// For files that are packed into archives. They are checked there, because they may refer to other
// files in the same archive.
void AddPackedFiles(std::string path);

// For tools that look at all content. Called for each template and each record without errors.
struct IContentVisitor {
    virtual ~IContentVisitor() = default;
    virtual void VisitTemplate(const std::string& path, Node& original) = 0;
    virtual void VisitData(const std::string& path, const MemberType& type, void* record) = 0;
};

// Returns all errors in all files, including those in the archives. All components and data must be
// registered first.
std::vector<std::string> CheckContent(const std::string& folder, IContentVisitor* visitor = nullptr,
                                      const std::vector<std::string>& archives = {});

// Reads all templates in a folder, such as "GameBoard" below content/, before they are first
// needed. Errors are only reported once a template is needed.
void PreloadTemplates(const std::string& content, const std::string& folder);

// Whether all templates in an open archive can be read: a downloaded archive may be newer than this
// program. If not, the reason is logged.
bool CanReadTemplates(const Archive& archive);

// Lets templates read the files below a folder, and those in open archives.
Templates::ReadFile ReadFilesBelow(std::string folder);
