#include "content_check.h"

#include "checking_content.h"
#include "engine/files/archive.h"
#include "engine/files/roots.h"
#include "find_original.h"
#include "foundation/files/file_directory.h"
#include "foundation/records/json_text.h"
#include "foundation/time/clock.h"
#include "reading_ahead.h"
#include "template_builder.h"

namespace {
// How to check a file. For templates, both "type" and "faultOf" are empty.
struct FileKind {
    std::string path;
    std::optional<DataType> type;
    TextChecker faultOf = nullptr;
    bool isPacked = false;
};

std::vector<FileKind>& AllFileKinds() {
    static std::vector<FileKind> all;
    return all;
}

FileKind KindOf(std::string_view path) {
    for (const FileKind& files : AllFileKinds())
        if (files.path.ends_with('/') ? path.starts_with(files.path) : path == files.path)
            return files;
    return {};
}

// Whether a file in an archive is written content. The build also adds lists of its pictures.
bool IsContentFile(std::string_view file) {
    return file.ends_with(".json") && !file.starts_with("pictures/");
}

// In the form that templates use: "GameBoard/Pieces/b".
std::vector<std::string> PathsBelow(const std::string& content, const std::string& folder = "") {
    auto paths =
        FileSystem::EnumerateFiles(content + "/" + folder, "*.json", FileSystem::PathMode::FullPath,
                                   FileSystem::SearchOption::AllDirectories);
    for (std::string& path : paths)
        path = path.substr(content.size() + 1, path.size() - content.size() - 6);
    return paths;
}
}  // namespace

void AddDataFiles(std::string path, const DataType& type) {
    AllFileKinds().push_back({std::move(path), type});
}

void AddTextFiles(std::string path, TextChecker faultOf) {
    AllFileKinds().push_back({std::move(path), {}, faultOf});
}

void AddPackedFiles(std::string path) {
    AllFileKinds().push_back({std::move(path), {}, nullptr, true});
}

Templates::ReadFile ReadFilesBelow(std::string folder) {
    return [folder = FileDirectory(std::move(folder))](
               const std::string& path) -> std::expected<std::string, std::string> {
        if (const Archive* const archive = Archive::FromPath(path)) {
            if (const auto* const text = archive->Find(path + ".json")) return std::string(*text);
            return std::unexpected(archive->Name() + " has no such file");
        }
        const auto file = folder.GetPath(path + ".json");
        return file ? FileSystem::ReadAllText(*file) : file;
    };
}

class ContentCheck {
public:
    ContentCheck(const std::string& folder, IContentVisitor* visitor,
                 const std::vector<std::string>& archives)
        : visitor_(visitor), paths_(PathsBelow(folder)), templates_(ReadFilesBelow(folder)) {
        templates_.isChecking_ = isCheckingContent = true;
        for (const std::string& path : paths_) Check(path, KindOf(path));
        for (const std::string& file : archives) CheckArchive(file);
    }

    ~ContentCheck() { isCheckingContent = false; }

    std::vector<std::string> errors;

private:
    void CheckArchive(const std::string& file) {
        const auto archive = Archive::Open(file);
        if (!archive) return errors.push_back(archive.error());
        for (const auto& [name, text] : (*archive)->AllFiles())
            if (IsContentFile(name)) {
                const std::string path = name.substr(0, name.rfind('.'));
                const std::string packed = (*archive)->Name() + "/" + path;
                const std::string& source = sources_[packed] = SourceOf(path, text, packed);
                if (source != packed && !KindOf(source).isPacked) continue;  // already checked
                const std::size_t before = errors.size();
                Check(packed, KindOf(path));
                for (std::size_t i = before; i < errors.size(); ++i)
                    if (errors[i].starts_with(packed)) errors[i].replace(0, packed.size(), source);
            }
    }

    // The path of the file that was packed, because that is where errors must be fixed. For lists
    // made by the build, which have no such file, the path in the archive.
    std::string SourceOf(const std::string& path, std::string_view text,
                         const std::string& packed) const {
        for (const std::string& source : paths_)
            if (("/" + source).ends_with("/" + path) && templates_.readFile_(source) == text)
                return source;
        return packed;
    }

    const std::string& NameOf(const std::string& path) const {
        const auto packed = sources_.find(path);
        return packed != sources_.end() ? packed->second : path;
    }

    void Check(const std::string& path, const FileKind& kind) {
        if (kind.isPacked) return;
        try {
            if (kind.type)
                VisitData(path, *kind.type);
            else if (kind.faultOf)
                CheckText(path, kind.faultOf);
            else
                VisitData(path, templates_.Load(path));
        } catch (const TemplateError& error) {
            errors.push_back(error.what());
        }
    }

    void VisitData(const std::string& path, const DataType& type) {
        const void* const record = templates_.FindData(path, type);
        if (visitor_ && record)
            visitor_->VisitData(NameOf(path), type.members, const_cast<void*>(record));
    }

    void VisitData(const std::string& path, const TemplateFile& file) {
        errors.insert(errors.end(), file.errors.begin(), file.errors.end());
        if (visitor_ && file.isValid) visitor_->VisitTemplate(NameOf(path), *file.original);
    }

    void CheckText(const std::string& path, TextChecker faultOf) {
        const auto text = templates_.readFile_(path);
        const std::string fault = text ? faultOf(*text) : text.error();
        if (!fault.empty()) errors.push_back(path + ", " + fault);
    }

    IContentVisitor* const visitor_;
    const std::vector<std::string> paths_;
    std::map<std::string, std::string> sources_;  // of packed files, by their path in the archive
    Templates templates_;
};

std::vector<std::string> CheckContent(const std::string& folder, IContentVisitor* visitor,
                                      const std::vector<std::string>& archives) {
    return ContentCheck(folder, visitor, archives).errors;
}

// Whether the file is a template. If not, it's a record for a newer version of the game, and this
// version never reads it.
static bool HasComponents(std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::NewerContent);
    if (!document) return true;  // broken; trying to read it will report that
    bool hasAny = false;
    document->Top().Each([&hasAny](const std::string& name, JsonText::Entry) {
        hasAny |= name == "like" || name == "children" || (name >= "A" && name < "[");
    });
    return hasAny;
}

bool CanReadTemplates(const Archive& archive) {
    if (FileSystem::FileExists(fileRoots.content + "/shipped/" + archive.Name())) return true;
    for (const auto& [name, text] : archive.AllFiles()) {
        const std::string path = name.substr(0, name.rfind('.'));
        const FileKind kind = KindOf(path);
        if (IsContentFile(name) && !kind.type && !kind.faultOf && HasComponents(text) &&
            !FindOriginal(archive.Name() + "/" + path))
            return false;
    }
    return true;
}

static void Preload(const std::string& path) {
    const FileKind kind = KindOf(path);
    if (kind.type || kind.faultOf) return;
    try {
        Templates::Current().FindOriginal(path);
    } catch (const TemplateError&) {  // reported when it is needed
    }
}

void PreloadTemplates(const std::string& content, const std::string& folder) {
    for (const std::string& path : PathsBelow(content, folder + "/")) Preload(path);
}

Routine PreloadTemplatesInBackground(std::string content, std::string folder) {
    constexpr double secondsInAFrame = 0.004;
    double start = RealTime();
    for (const std::string& path : PathsBelow(content, folder + "/")) {
        Preload(path);
        if (RealTime() - start < secondsInAFrame) continue;
        co_yield NextStep;
        start = RealTime();
    }
}
