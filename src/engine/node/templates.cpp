#include "templates.h"

#include "engine/files/archive.h"
#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "foundation/text/strings.h"
#include "template_builder.h"

#include <algorithm>
#include <span>
#include <utility>

namespace {
constexpr LogCategory templateLog{"Templates"};
constexpr std::size_t maxCopyDepth = 50;

// Keeps a path in a list for as long as this exists.
class PathInProgress {
public:
    PathInProgress(std::vector<std::string>& all, const std::string& path) : all_(all) {
        all_.push_back(path);
    }
    ~PathInProgress() { all_.pop_back(); }
    PathInProgress(const PathInProgress&) = delete;

private:
    std::vector<std::string>& all_;
};

void AddErrors(const TemplateFile& file, std::vector<std::string>& all) {
    for (const TemplateFile* const base : file.builtOn) AddErrors(*base, all);
    for (const std::string& fault : file.errors)
        if (!Contains(all, fault)) all.push_back(fault);
}
}  // namespace

struct Templates::Files {
    struct Data {
        const MemberType* type;
        std::shared_ptr<void> record;  // null if there is no such file
    };
    std::map<std::string, TemplateFile> templates;
    std::map<std::string, Data> data;
};

Templates::Templates(ReadFile readFile)
    : readFile_(std::move(readFile)),
      files_(std::make_unique<Files>()),
      previous_(std::exchange(current_, this)) {}

Templates::~Templates() { current_ = previous_; }

Templates& Templates::Current() {
    if (current_) return *current_;
    throw std::logic_error("There are no templates yet, or they have been destroyed");
}

std::string Templates::FindCycle(const std::string& path) const {
    const auto start = std::ranges::find(reading_, path);
    return start == reading_.end() ? ""
                                   : Joined(std::span(start, reading_.end()), " → ") + " → " + path;
}

std::expected<std::string, std::string> Templates::ReadText(const std::string& path) const {
    auto text = readFile_(path);
    if (!text) Log::Warning(templateLog, "There is no \"{0}\": {1}", path, text.error());
    return text;
}

Templates::Files& Templates::FilesOf(Archive* archive) const {
    return archive ? archive->Part<Files>() : *files_;
}

const TemplateFile& Templates::Load(const std::string& path) {
    Archive* const archive = Archive::FromPath(path);
    const auto [place, isNew] = FilesOf(archive).templates.try_emplace(path);
    TemplateFile& file = place->second;
    if (!isNew) return file;
    file.path = path;
    if (archive) file.archive = archive->weak_from_this();
    const auto text = ReadText(path);
    file.exists = text.has_value();
    if (!text) return file;
    const PathInProgress doing(reading_, path);
    const ArchiveReadScope reading(archive);
    if (const auto document = JsonText::Parse(*text, JsonText::Content))
        TemplateBuilder(*this, file).Build(document->Top());
    else
        file.errors.push_back(path + ", " + document.error());
    file.isValid = file.errors.empty() && std::ranges::all_of(file.builtOn, &TemplateFile::isValid);
    return file;
}

Node* Templates::FindOriginal(const std::string& path) {
    const TemplateFile& file = Load(path);
    if (!file.exists || file.isValid) return file.original.get();
    std::vector<std::string> faults;
    AddErrors(file, faults);
    throw TemplateError(Joined(faults, "\n"));
}

Node* Templates::Copy(const std::string& path, Node& parent, const Json& values) {
    const Node* const original = FindOriginal(path);
    if (!original) return nullptr;
    const PathInProgress doing(copying_, path);
    if (copying_.size() > maxCopyDepth) {
        const auto before = std::find(copying_.rbegin() + 1, copying_.rend(), path);
        throw TemplateError("Templates copy each other endlessly when they are created: " +
                            Joined(std::span(before.base() - 1, copying_.end()), " → "));
    }
    auto copy = original->Copy();
    Set(*copy, values);
    return &parent.Add(std::move(copy));
}

void Templates::Set(Node& copy, const Json& values) {
    const TemplateFile* const file = copy.template_;
    std::vector<Component*> filled;
    for (const auto& [name, value] : values.Members()) {
        const TemplateOffer* const offer = file ? file->FindOffer(name) : nullptr;
        Component* const component = offer ? FindOffered(*offer, copy) : nullptr;
        if (!component) {
            Log::Warning(templateLog, "{0}: the template doesn't offer \"{1}\"", copy.Path(), name);
            continue;
        }
        const FoundMember member = FindMember(*component, offer->member);
        std::vector<std::string> problems;
        const ArchiveReadScope reading(copy.archive_.get());
        JsonSerializer::FromTree(value, *member.type, member.member, problems, &copy);
        for (const std::string& problem : problems)
            Log::Warning(templateLog, "{0}: {1}{2}", copy.Path(), name, problem);
        filled.push_back(component);
    }
    NotifyMembersRead(std::move(filled));
}

// ---------------------------------------------------------------- data
const void* Templates::FindData(const std::string& path, const DataType& type) {
    Archive* const archive = Archive::FromPath(path);
    auto& data = FilesOf(archive).data;
    const auto [place, isNew] = data.try_emplace(path, &type.members);
    auto& [knownType, record] = place->second;
    if (knownType != &type.members)
        throw std::logic_error("\"" + path + "\" has already been read as another type of record");
    if (!isNew) return record.get();
    const auto text = ReadText(path);
    if (!text) return nullptr;
    auto made = type.make();
    std::vector<std::string> faults;
    const ArchiveReadScope reading(archive);
    // Downloaded archives may be newer than this program.
    const JsonText::Form form =
        archive && !isChecking_ ? JsonText::NewerContent : JsonText::Content;
    if (const auto document = JsonText::Parse(*text, form))
        document->Top().Read(type.members, made.get(), faults);
    else
        faults.push_back(document.error());
    if (faults.empty()) return (record = std::move(made)).get();
    data.erase(place);
    throw TemplateError(path + ", " + Joined(faults, "\n" + path + ", "));
}

const void* Templates::FindData(const std::string& name, const DataType& type, MemberList& list) {
    const std::string path = ArchiveReadScope::PathOf(name, ".json");
    try {
        if (const void* const found = FindData(path, type)) return found;
        list.ReportError("there is no \"" + path + "\"");
    } catch (const TemplateError& error) {
        list.ReportError(error.what());
    }
    return nullptr;
}

const std::string& Templates::PathOfData(const void* record) const {
    const auto find = [record](const Files& files) -> const std::string* {
        for (const auto& [path, data] : files.data)
            if (data.record.get() == record) return &path;
        return nullptr;
    };
    if (const std::string* const path = find(*files_)) return *path;
    for (Archive* const archive : Archive::AllOpen())
        if (const std::string* const path = find(FilesOf(archive))) return *path;
    throw std::logic_error("This record wasn't read from a file");
}
