// Reads all that is written below content/ once, so that a fault in a screen that nobody has opened
// yet is found.
#pragma once
#include "templates.h"

// Tells which record a file holds, or all files below "levels/". What isn't told is a template. For
// the modules' Register...() functions.
void AddDataFiles(std::string path, const DataType& type);
template <class T> void RegisterData(std::string path) {
    AddDataFiles(std::move(path), DataType::Of<T>());
}

// The same for files that a module reads in its own way: what is wrong with the text, or nothing.
using FaultOfText = std::string (*)(std::string_view text);
void AddTextFiles(std::string path, FaultOfText faultOf);

// These get packed into archives. There they are checked: what lies in one knows its neighbours.
void AddPackedFiles(std::string path);

// For tools that look at all there is: called for each file without a fault.
struct IContentVisitor {
    virtual ~IContentVisitor() = default;
    virtual void SeeTemplate(const std::string& path, Node& original) = 0;
    virtual void SeeData(const std::string& path, const MemberType& type, void* record) = 0;
};

// Gives every fault of every file, also of those in the archives. All components and data have to
// be registered.
std::vector<std::string> CheckContent(const std::string& folder, IContentVisitor* visitor = nullptr,
                                      const std::vector<std::string>& archives = {});

// Reads all templates of a folder, "GameBoard" below content/, so that none has to be read when it
// is first needed. Their faults are told then.
void ReadTemplatesAhead(const std::string& content, const std::string& folder);

// Whether all templates of an open archive can be read: one that was fetched may be newer than this
// program. If not, the log tells why.
bool CanReadTemplates(const Archive& archive);

// Gives templates the files below a folder, and those of open archives.
Templates::ReadFile ReadFilesBelow(std::string folder);
